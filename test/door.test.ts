import { createSocket } from "node:dgram";
import type { Page } from "playwright-core";
import { expect, test } from "vitest";
import { CAMERA_ARGUMENTS } from "./browser";
import { testHome } from "./testHome";
import { button, logOut, press, shownFrameCount, waitForText } from "./userActions";

const home = testHome({}, undefined, CAMERA_ARGUMENTS);
const controlStation = (order: object = {}) => home.control("door", order) as Promise<Record<string, unknown>>;

/** Waits until the video is playing. */
async function waitForVideo(page: Page): Promise<void> {
  const shown = () => shownFrameCount(page);
  await expect.poll(shown, { timeout: 10_000 }).toBeGreaterThan(1);
  const before = await shown();
  await expect.poll(shown, { timeout: 5000 }).toBeGreaterThan(before + 5);
}

/** Pretends to be an indoor station at another address, which sends a different video and hangs up. */
async function disturb(phone: string): Promise<void> {
  const frame = (type: number, body: string) =>
    Buffer.from(`1f600e7800000c050${type}000000200000008101de7202000000040103410000000000000000${body}`, "hex");
  const address = Buffer.from("rtsp://127.0.0.2:554/other\0").toString("hex");
  const otherSocket = createSocket("udp4");
  await new Promise<void>((done) => otherSocket.bind(0, "127.0.0.2", done));
  for (const data of [frame(3, "2d010000"), frame(4, address), frame(3, "08000000")])
    await new Promise((done) => otherSocket.send(data, Number(phone.split(":").at(-1)), "127.0.0.1", done));
  otherSocket.close();
}

test("after a ring, one phone can watch, talk, open the door and hang up, and the other phone stops ringing", async () => {
  const [page, other] = [await home.loggedInPhone(), await home.loggedInPhone()];
  // The indoor station can't distinguish phones on the same host, so it can't report when the second one is connected.
  await expect.poll(async () => (await controlStation())["phones"], { timeout: 10_000 }).toBe(1);
  await other.waitForTimeout(500);
  await controlStation({ ring: 1 });
  await button(other, "接听").waitFor();
  // Screen readers read the title of the call.
  await other.locator("h1:focus", { hasText: "门口机" }).waitFor();
  await waitForVideo(page);
  // Cameras and sensors notify the user of the visitor, too.
  for (const title of ["大厅有人", "花园有人", "门厅有人"])
    await home.control("push", { title, content: "检测到有人移动" });
  await page.getByRole("button", { name: "门厅有人" }).waitFor();
  const [alarms, face] = [page.getByRole("alert"), page.locator("video")];
  const edges = [await alarms.boundingBox(), await face.boundingBox()];
  expect(edges[0]!.y + edges[0]!.height, "the visitor isn't covered").toBeLessThanOrEqual(edges[1]!.y);
  await press(page, "接听");
  await button(other, "接听").waitFor({ state: "detached" });
  await expect
    .poll(async () => (await controlStation())["heard"], { timeout: 10_000 })
    .toMatchObject({ isSilent: false });

  // macOS has no second loopback address.
  if (process.platform !== "darwin") await disturb(String((await controlStation())["phone"]));
  await press(page, "开锁");
  await waitForText(page, "开锁成功");
  expect(await controlStation()).toMatchObject({ doing: "talking", opened: 1 });

  await home.control("state", { device: "厨房烟雾报警器", function: { trig: false } });
  await home.control("state", { device: "厨房烟雾报警器", function: { trig: true } });
  await page.getByRole("alert").getByRole("button", { name: "厨房烟雾报警器" }).click();
  await waitForText(page, "推送消息");
  await page.goBack();
  await waitForVideo(page);
  expect(await controlStation()).toMatchObject({ doing: "talking" });
  await press(page, "挂断");
  await button(page, "挂断").waitFor({ state: "detached" });
  await expect.poll(async () => (await controlStation())["doing"]).toBe("idle");
});

test("a door station can be watched from the device manager, and again after the video has ended", async () => {
  const page = await home.loggedInPhone();
  await press(page, "我的");
  await press(page, "设备管理");
  await button(page, "门口机").last().click();
  await press(page, "门口机一");
  await page.getByRole("option", { name: "门口机二" }).click();
  await press(page, "监视");
  await waitForVideo(page);
  await controlStation({ hangUp: true });
  await button(page, "重试").waitFor();
  expect(await page.locator("video").isVisible(), "the last picture").toBe(true);
  await press(page, "重试");
  await waitForVideo(page);
  await press(page, "挂断");
  await expect.poll(async () => (await controlStation())["doing"]).toBe("idle");
});

test("a ring continues on other phones when one phone closes it, and isn't shown after a logout", async () => {
  const [page, other] = [await home.loggedInPhone(), await home.loggedInPhone()];
  await other.waitForTimeout(500);
  await controlStation({ ring: 1 });
  await button(other, "接听").waitFor();
  await page.locator(".keys:not([inert])").waitFor();
  await page.goBack();
  await button(page, "接听").waitFor({ state: "detached" });
  expect(await controlStation()).toMatchObject({ doing: "ringing" });
  await other.reload();
  expect(await controlStation()).toMatchObject({ doing: "ringing" });
  await controlStation({ hangUp: true });

  await home.loggedIn(other);
  await page.waitForTimeout(500);
  await logOut(page);
  await page.getByText("账号登录/注册").or(page.getByLabel("密码")).first().waitFor();
  await controlStation({ ring: 1 });
  await button(other, "接听").waitFor();
  expect(await button(page, "接听").count()).toBe(0);
  await controlStation({ hangUp: true });
});
