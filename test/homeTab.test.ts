import type { Page } from "playwright-core";
import { beforeAll, beforeEach, expect, test } from "vitest";
import { testHome } from "./testHome";

const home = testHome();
let page: Page;
beforeAll(async () => {
  page = await home.loggedInPhone();
});
beforeEach(() => home.control("calm"));

const card = (label: string) => page.getByRole("button", { name: label });

test("a tap on a switch's card toggles it", async () => {
  await card("沙发灯，开").tap();
  await card("沙发灯，关").tap();
  await card("沙发灯，开").waitFor();
});

test("the bottom sheet and the card of a dimmer show its current state", async () => {
  await card("吊灯，开，亮度80%").tap();
  const sheet = page.getByRole("dialog", { name: "吊灯" });
  await sheet.getByRole("button", { name: "关灯" }).tap();
  await home.control("state", { device: "客厅吊灯", function: { switch_ch1: true, diming: 30 } });
  await sheet.getByText("30%").waitFor();
  await page.goBack();
  await sheet.waitFor({ state: "detached" });
  await card("吊灯，开，亮度30%").waitFor();
});

test("errors are shown, and the card keeps the lamp's state", async () => {
  await home.control("silence", { device: "客厅吊灯" });
  await card("吊灯 开关").tap();
  await page.getByText("超时，请重试").waitFor();
  await home.control("calm");
  await home.control("refuse", { device: "客厅吊灯", errorCode: 3 });
  await card("吊灯 开关").tap();
  await page.getByText("设备信息错误，请联系技术支持").waitFor();
  await home.control("offline", { device: "客厅吊灯" });
  await card("吊灯，离线").tap();
  await page.getByText('"吊灯" 不在线').waitFor();
  await home.control("offline", { device: "客厅吊灯", offline: false });
  await card("吊灯，开，亮度30%").waitFor();
});

test("a tap on a scene's tile runs it", async () => {
  await page.getByRole("button", { name: "离家" }).tap();
  await page.getByText("执行成功").waitFor();
  await card("吊灯，关").waitFor();
  await page.getByRole("button", { name: "客厅", exact: true }).tap();
  const names = page.locator(".card b");
  expect((await names.allTextContents()).slice(0, 3)).toEqual(["吊灯", "沙发灯", "氛围灯"]);
});

test("the app doesn't scroll when a tab gets the focus", async () => {
  await page.getByRole("button", { name: "安防", exact: true }).focus();
  const { y, height } = (await page.locator(".tabs").boundingBox())!;
  expect(y + height).toBe(844);
});

test("the home and an open bottom sheet keep their position when the phone is rotated", async () => {
  await page.getByRole("button", { name: "常用" }).tap();
  const heading = page.getByText("常用情景");
  const place = await heading.boundingBox();
  await page.setViewportSize({ width: 844, height: 390 });
  await card("吊灯，关").tap();
  await page.setViewportSize({ width: 390, height: 844 });
  // The list was scrolled in the low window, to reach the card.
  await page.locator(".home .scroll").evaluate((list) => list.scrollTo(0, 0));
  await expect.poll(() => heading.boundingBox()).toEqual(place);
  const off = page.getByRole("dialog").getByRole("button", { name: "关灯" });
  await expect.poll(async () => (await off.boundingBox())!.y).toBeLessThan(800);
  await page.goBack();
  await page.getByRole("dialog").waitFor({ state: "detached" });
});

test("a window that gets narrower still shows two cards in a row", async () => {
  await page.setViewportSize({ width: 344, height: 844 });
  const topOf = async (index: number) => (await page.locator(".home .card").nth(index).boundingBox())!.y;
  await expect.poll(async () => (await topOf(1)) - (await topOf(0))).toBe(0);
  await page.setViewportSize({ width: 390, height: 844 });
  // Otherwise the app could receive this size together with the next test's, and treat both as a rotation.
  await expect.poll(() => page.locator("html").getAttribute("style")).toMatch(/--w: ?390px/);
});

test("another room starts at its top, and the list of rooms keeps its position", async () => {
  await page.setViewportSize({ width: 390, height: 500 });
  const rooms = page.getByRole("navigation", { name: "房间" });
  // Also scrolls if the cards are replaced meanwhile, because the window has a new size.
  await page.getByText("排序").hover();
  const place = await rooms.boundingBox();
  await rooms.getByRole("button", { name: "常用" }).tap();
  // Below the title bar, which is 50 pixels high.
  expect((await page.getByText("常用情景").boundingBox())!.y).toBeGreaterThanOrEqual(50);
  expect((await rooms.boundingBox())!.y - place!.y).toBeLessThanOrEqual(30);
  const ball = (await card("语音控制").boundingBox())!;
  expect((await page.locator(".home").locator(".scenes, .card").first().boundingBox())!.y).toBeGreaterThan(
    ball.y + ball.height,
  );
});

test("no card moves when the offline banner appears or disappears", async () => {
  const phones = await Promise.all(
    [1, 2, 3, 4].map(() => home.loggedInPhone({ viewport: { width: 390, height: 700 } })),
  );
  const [atTop, further, inRoom, scrolled] = phones as [Page, Page, Page, Page];
  const lists = phones.map((phone) => phone.locator(".tabpage:not([hidden]) .scroll, .oneroom .scroll").last());
  const scroll = (place: number, top: number) => lists[place]!.evaluate((list, y) => list.scrollTo(0, y), top);
  await scroll(1, 200);
  for (const phone of [inRoom, scrolled]) {
    await phone.getByRole("button", { name: "房间", exact: true }).tap();
    await phone.locator(".roomlist .r", { hasText: "主卧" }).tap();
    await phone.getByText("情景模式").waitFor();
  }
  const places = () =>
    Promise.all(
      phones.map(async (phone) => {
        const name = phone === inRoom || phone === scrolled ? /^吸顶灯/ : /^氛围灯/;
        const rooms = phone.getByRole("navigation", { name: "房间" }).getByRole("button", { name: "主卧" });
        const cards = phone.getByRole("button", { name });
        return [
          await cards.last().boundingBox(),
          phone === atTop || phone === further ? await rooms.boundingBox() : null,
        ];
      }),
    );
  const banners = (state: "visible" | "detached") =>
    Promise.all(phones.map((phone) => phone.getByText("点击跳转网关登录").last().waitFor({ state })));

  const before = await places();
  await home.control("broker", { running: false });
  await banners("visible");
  expect(await places()).toEqual(before);
  // Content under the banner can be scrolled into view, and stays there.
  await scroll(3, 0);
  const heading = await scrolled.getByRole("heading", { name: "情景模式" }).boundingBox();
  expect(heading!.y).toBeGreaterThanOrEqual(90);
  const during = await places();
  await home.control("broker", { running: true });
  await banners("detached");
  expect(await places()).toEqual(during);
  // The space for the banner is removed when the user has scrolled it away.
  const hasSpace = () => lists[3]!.evaluate((list) => getComputedStyle(list, "::before").display === "block");
  expect(await hasSpace()).toBe(true);
  await scroll(3, 100);
  await expect.poll(hasSpace).toBe(false);
  await Promise.all(phones.map((phone) => phone.context().close()));
});
