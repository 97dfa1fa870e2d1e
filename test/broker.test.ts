import type { Page } from "playwright-core";
import { beforeAll, expect, test } from "vitest";
import { testHome } from "./testHome";
import { reopen } from "./userActions";

const home = testHome();
let page: Page;
beforeAll(async () => {
  page = await home.loggedInPhone();
});

const card = (label: string) => page.getByRole("button", { name: label });

test("a command given while the broker is unreachable is never sent, and the home is up to date when the broker returns", async () => {
  // The text for screen readers. The banner has the same.
  const lostConnection = page.locator("[aria-live=assertive]", { hasText: "当前网络不可用" });
  await home.control("broker", { running: false });
  await home.control("log", { clear: true });
  await lostConnection.waitFor();
  await card("沙发灯，开").tap();
  await page.getByText("超时，请重试").waitFor();
  await home.control("state", { device: "客厅吊灯", function: { diming: 30 } });
  await home.control("broker", { running: true });
  await card("吊灯，开，亮度30%").waitFor();
  await lostConnection.waitFor({ state: "detached" });
  await page.waitForTimeout(1000);
  expect(await home.control("log")).toMatchObject({ commands: [] });
  await card("沙发灯，开").tap();
  await card("沙发灯，关").waitFor();
});

test("a changed broker login is renewed automatically, while the app is running and before its next start", async () => {
  for (const begin of [() => page.locator("html.stale").waitFor(), () => reopen(page)]) {
    await home.control("brokerLogin");
    await begin();
    // The first change may come from the cloud. The second one comes from the broker.
    for (const on of [true, false]) {
      await home.control("state", { device: "客厅沙发灯", on });
      await card(`沙发灯，${on ? "开" : "关"}`).waitFor();
    }
    await card("沙发灯，关").tap();
    await card("沙发灯，开").tap();
    await card("沙发灯，关").waitFor();
  }
});

test("a renamed and a deleted device are shown immediately, and invalid notices change nothing", async () => {
  const { deviceKey } = (await home.control("state", { device: "客厅吊灯" })) as { deviceKey: string };
  for (const payload of ["", "null", "[]", "{", '{"cmd":"updateDevice"}', '{"cmd":"delDevice","data":7}']) {
    await home.control("publish", { topic: "business/sync", payload });
  }
  await home.control("notice", { cmd: "updateDevice", data: { deviceKey, alias: "水晶灯" } });
  await card("水晶灯，开").first().waitFor();
  await home.control("notice", { cmd: "delDevice", data: { deviceKey } });
  await card("水晶灯，开").first().waitFor({ state: "detached" });
});

test("a home whose first load failed is loaded by 重试 or automatically, and its devices respond", async () => {
  for (const isPatient of [false, true]) {
    await home.control("rest", { request: "INIT_DATA", ...(isPatient ? { body: {} } : { code: "9999" }) });
    const phone = await home.phone();
    const loggedIn = home.logIn(phone);
    await phone.getByRole("button", { name: "重试" }).waitFor();
    await home.control("calm");
    if (!isPatient) await phone.getByRole("button", { name: "重试" }).tap();
    await loggedIn;
    const lamp = phone.getByRole("button", { name: "沙发灯，" });
    const isOn = (await lamp.getAttribute("aria-label"))!.includes("，开");
    await lamp.tap();
    await phone.getByRole("button", { name: `沙发灯，${isOn ? "关" : "开"}` }).waitFor();
    await phone.context().close();
  }
});
