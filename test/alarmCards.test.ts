import type { Page } from "playwright-core";
import { beforeAll, expect, test } from "vitest";
import { CAMERA_ARGUMENTS } from "./browser";
import { testHome } from "./testHome";
import { button, press, waitForText } from "./userActions";

const home = testHome({}, undefined, CAMERA_ARGUMENTS);
let page: Page;
beforeAll(async () => {
  page = await home.loggedInPhone({ viewport: { width: 360, height: 640 } });
});

const SMOKE = "厨房烟雾报警器：烟雾告警";
const cards = () => page.getByRole("alert").getByRole("button", { name: "：" });

async function detectSmoke(): Promise<void> {
  for (const trig of [false, true]) await home.control("state", { device: "厨房烟雾报警器", function: { trig } });
}
const detectMotion = (camera: string) => home.control("camera", { device: camera, move: true });

/** Taps the smoke alarm, which stays until the message center has listed it, and returns from there. */
async function openSmokeAlarm(): Promise<void> {
  await cards().filter({ hasText: SMOKE }).click();
  await waitForText(page, "推送消息");
  await page.locator(".alarm", { hasText: SMOKE }).first().waitFor();
  await expect.poll(() => cards().count()).toBe(0);
  await press(page, "返回");
}

test("a smoke alarm between camera motions stays until it is opened; motion has one card, which closes automatically", async () => {
  await expect.poll(() => home.control("push")).toBe(1);
  await detectMotion("书房花园摄像头");
  await detectSmoke();
  for (const camera of ["书房花园摄像头", "客厅摄像头"]) await detectMotion(camera);
  const [alarm, motion] = [SMOKE, "客厅摄像头：检测到有人移动"].map((text) =>
    expect.stringMatching(new RegExp(`^报警信息 [0-9: -]+\n${text}$`)),
  );
  await expect.poll(() => cards().allInnerTexts()).toEqual([alarm, motion]);
  await expect.poll(() => cards().allInnerTexts()).toEqual([alarm]);
  await openSmokeAlarm();

  await detectSmoke();
  await cards().waitFor();
  await press(page, "我的");
  await press(page, "设备消息");
  await expect.poll(() => cards().count()).toBe(0);
  await press(page, "返回");
  await press(page, "我家");
});

test("a tap doesn't hit the button that an alarm has moved under the finger, nor one that has moved back", async () => {
  await press(page, "我的");
  const row = button(page, "设置");
  await row.tap({ trial: true });
  const { x, y, height } = (await row.boundingBox())!;
  const touchPoints = [{ x: x + 50, y: y + height / 2 }];
  const touch = await page.context().newCDPSession(page);
  await touch.send("Input.dispatchTouchEvent", { type: "touchStart", touchPoints });
  await detectSmoke();
  await cards().waitFor();
  // By then, the bar accepts taps.
  await page.waitForTimeout(500);
  await touch.send("Input.dispatchTouchEvent", { type: "touchEnd", touchPoints: [] });

  // If a newer alarm has arrived while the finger was on the button, it isn't closed either.
  const close = page.getByRole("alert").getByRole("button", { name: "关闭" });
  await close.tap({ trial: true });
  const box = (await close.boundingBox())!;
  await touch.send("Input.dispatchTouchEvent", {
    type: "touchStart",
    touchPoints: [{ x: box.x + box.width / 2, y: box.y + box.height / 2 }],
  });
  await home.control("push", { title: "报警信息", content: "客厅：有人按下紧急按钮" });
  await cards().getByText("+1").waitFor();
  await page.waitForTimeout(500);
  await touch.send("Input.dispatchTouchEvent", { type: "touchEnd", touchPoints: [] });
  await close.tap();
  await cards().filter({ hasText: SMOKE }).waitFor();

  // On a busy machine, the next tap may take longer than the page ignores taps.
  await page.addStyleTag({ content: ".alarmlayer::before { animation-delay: 2s }" });
  await close.tap();
  await cards().waitFor({ state: "detached" });
  await page.touchscreen.tap(touchPoints[0]!.x, touchPoints[0]!.y);
  // A page would open within this time.
  await page.waitForTimeout(500);
  expect(await button(page, "返回").count()).toBe(0);
  await press(page, "我家");
});

test("a smoke alarm and a door call end full-screen video, camera motion doesn't; the call can be answered on a rotated phone", async ({
  skip,
}) => {
  skip(Number.parseInt(page.context().browser()!.version(), 10) < 126, "this headless browser has no full screen");
  const isFullScreen = () => page.evaluate(() => document.fullscreenElement !== null);
  const fillScreen = async () => {
    await press(page, "全屏");
    await expect.poll(isFullScreen).toBe(true);
  };
  await press(page, "书房");
  await page.getByRole("button", { name: /^花园摄像头，/ }).click();
  await press(page, "监视");
  await fillScreen();
  await detectMotion("客厅摄像头");
  await cards().waitFor({ state: "attached" });
  expect(await isFullScreen()).toBe(true);
  await detectSmoke();
  await openSmokeAlarm();

  await fillScreen();
  await expect.poll(() => home.control("door")).toMatchObject({ phones: 1 });
  await home.control("door", { ring: 1 });
  // Some browsers can't be resized in full screen.
  await expect.poll(isFullScreen).toBe(false);
  const sideways = { width: 640, height: 360 };
  await page.setViewportSize(sideways);
  for (const name of ["接听", "开锁", "挂断"]) {
    const bottomEdge = async () => {
      const { y, height } = (await button(page, name).boundingBox())!;
      return y + height;
    };
    // A click would scroll to a button that a user can't reach.
    await expect.poll(bottomEdge, { message: name }).toBeLessThan(sideways.height);
  }
  await press(page, "接听");
  await home.control("state", { device: "厨房燃气报警器", function: { alarm: "mild" } });
  await detectSmoke();
  await cards().getByText("+1").waitFor();
  const visitor = await page.locator(".doorcall .view").boundingBox();
  expect(visitor!.height).toBeGreaterThan(60);
  await openSmokeAlarm();
  await press(page, "开锁");
  await waitForText(page, "开锁成功");
  await press(page, "挂断");
  await button(page, "挂断").waitFor({ state: "detached" });
});
