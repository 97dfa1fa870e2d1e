import { expect, test } from "vitest";
import { testHome } from "./testHome";
import { waitForText } from "./userActions";

const home = testHome();

test("the second start shows the cached home immediately, and the current states as soon as the cloud replies", async () => {
  const first = await home.phone();
  await home.logIn(first);
  // The sort order is cached last. It marks the scenes among the favorites.
  await home.copied(first, '"commonId":');
  const { deviceKey } = (await home.control("state", { device: "客厅吊灯" })) as { deviceKey: string };
  await home.control("notice", { cmd: "updateDevice", data: { deviceKey, alias: "水晶灯" } });
  await home.copied(first, "水晶灯");
  await first.getByRole("button", { name: "水晶灯" }).first().waitFor();
  const names = await first.locator(".card b").allTextContents();
  await first.close();

  await home.control("rest", { request: "INIT_DATA", hang: true });
  await home.control("broker", { running: false });
  await home.control("state", { device: "客厅吊灯", function: { diming: 30 } });
  const page = await home.openApp(first.context());
  await page.getByRole("button", { name: "水晶灯，开，亮度80%" }).waitFor();
  await expect.poll(() => page.locator(".card b").allTextContents()).toEqual(names);

  await home.control("calm");
  await home.control("broker", { running: true });
  await page.getByRole("button", { name: "吊灯，开，亮度30%" }).waitFor();
});

test("a change right after the cloud's reply is shown, even if the broker receives the subscriptions late", async () => {
  const page = await home.loggedInPhone();
  await home.copied(page, "沙发灯");
  await page.addInitScript(() => {
    const { send } = WebSocket.prototype;
    WebSocket.prototype.send = function (data) {
      setTimeout(() => send.call(this, data), 20);
    };
  });
  await home.control("log", { clear: true });
  await page.reload({ waitUntil: "commit" });
  await expect.poll(async () => JSON.stringify(await home.control("log")), { interval: 1 }).toContain("INIT_DATA");
  await home.control("state", { device: "客厅沙发灯", on: false });
  await page.getByRole("button", { name: "沙发灯，关" }).waitFor();
  await page.close();
});

test("cards keep their position if the sort order arrives after the loaded home, and the cached home last", async () => {
  const page = await home.loggedInPhone();
  await home.copied(page, '"commonId":');
  const late = (address: string | RegExp, ms: number, order = "") =>
    page.context().route(address, async (route) => {
      const { "x-order": wish = "" } = route.request().headers();
      if (decodeURIComponent(wish).includes(order)) await new Promise((done) => setTimeout(done, ms));
      await route.continue().catch(() => {});
    });
  await late("**/*.wasm", 2500);
  await late("**/host/http", 200, "common/list");
  await page.reload();
  const names = () => page.locator(".card b").allTextContents();
  await page.locator(".card").first().waitFor();
  const first = await names();
  await page.waitForTimeout(1000);
  expect(await names()).toEqual(first);
});

test("a home keeps its cached order if the cloud rejects the request for the order", async () => {
  const page = await home.loggedInPhone();
  await home.copied(page, '"commonId":');
  const names = () => page.locator(".card b, .scene b").allTextContents();
  const before = await names();
  await home.control("rest", { request: "GET_ROOM_SCENCE_DEV_ID_LIST", code: "500" });
  await page.reload();
  await waitForText(page, "排序失败");
  await page.locator(".card").first().waitFor();
  expect(await names()).toEqual(before);
  await home.control("calm");
});
