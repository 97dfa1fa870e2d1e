import type { Page } from "playwright-core";
import { afterAll, afterEach, expect, test } from "vitest";
import type { Fields } from "#app/base/records";
import { PausableProxy } from "./PausableProxy";
import { testHome } from "./testHome";
import { fillInZone, logOut, press, waitForText } from "./userActions";

const [toHost, toHome] = [new PausableProxy(), new PausableProxy()];
const home = testHome({}, async ({ broker, gateway, ...ports }) => ({
  ...ports,
  broker: await toHome.to(broker),
  gateway: await toHome.to(gateway),
}));
afterEach(() => {
  for (const line of [toHost, toHome]) line.restore();
});
afterAll(() => {
  for (const line of [toHost, toHome]) line.close();
});

const card = (page: Page, label: string) => page.getByRole("button", { name: label }).first();

/** Taps these cards on a paused connection until all commands have timed out. Returns what the home got later. */
async function tapWithoutReply(page: Page, line: PausableProxy, ...names: string[]): Promise<unknown> {
  await home.control("log", { clear: true });
  line.silence();
  for (const name of names) await card(page, name).tap();
  await waitForText(page, "超时，请重试");
  line.restore();
  await page.waitForTimeout(1000);
  return home.control("log");
}

/** Waits until the home is connected and up to date, and switches a lamp off. */
async function switchOff(page: Page, lamp = "沙发灯，开"): Promise<void> {
  await page.locator("html:not(.stale)").waitFor();
  await card(page, lamp).tap();
  await card(page, "沙发灯，关").waitFor();
}

test.each([
  ["phone and host", toHost],
  ["host and broker", toHome],
])("a command that timed out during an interruption between %s is never executed", async (_, line) => {
  const page = await home.loggedInPhone({ proxy: { server: await toHost.proxy() } });
  expect(await tapWithoutReply(page, line, "窗帘 开关", "沙发灯，开")).toMatchObject({ commands: [] });
  await switchOff(page);
  await card(page, "沙发灯，关").tap();
  await card(page, "沙发灯，开").waitFor();
  await page.context().close();
});

test("a command that timed out at a gateway is never executed, and the gateway login continues", async () => {
  const page = await home.loggedInPhone();
  await home.copied(page, "沙发灯");
  await logOut(page);
  for (const name of ["菜单", "网关登录", "搜索网关", "10000001", "登录"]) await press(page, name);
  expect(await tapWithoutReply(page, toHome, "影音", "沙发灯，未知")).toMatchObject({ commands: [] });
  await card(page, "吊灯，未知").waitFor();
  await switchOff(page, "沙发灯，未知");
});

test("a zone is added only once if the reply was lost, even if the broker can't send the notice", async () => {
  const page = await home.loggedInPhone();
  await fillInZone(page, "门厅");
  await home.control("rest", { request: "ADD_DEFENCE", lost: true, times: 1 });
  toHome.silence();
  await press(page, "保存");
  await waitForText(page, "网络请求失败");
  await press(page, "保存");
  await card(page, "门厅 开启").waitFor();
  const zones = (await home.control("zones")) as Fields[];
  expect(zones.filter(({ alias }) => alias === "门厅")).toHaveLength(1);
});
