import type { Page } from "playwright-core";
import { afterAll, beforeAll, expect, test } from "vitest";
import { TestHome } from "./home";

let home: TestHome;
beforeAll(async () => {
  home = await TestHome.open();
});
afterAll(() => home.close());

/** Nobody waits for the phone's copy of the home. The order of the favourites comes last, and marks the scenes among them. */
const copied = (page: Page) =>
  page.waitForFunction(async () => {
    const answer = <T>(request: IDBRequest<T>) =>
      new Promise<T>((done) => {
        request.onsuccess = () => done(request.result);
      });
    const store = await answer(indexedDB.open("home"));
    const kept = await answer(store.transaction("settings").objectStore("settings").get("modelDB"));
    store.close();
    return (await kept?.file.text())?.includes('"commonId":');
  });

test("the second start shows the home at once, and its states as soon as the cloud answers", async () => {
  const first = await home.phone();
  await home.logIn(first);
  await copied(first);
  const names = await first.locator(".card b").allTextContents();
  await first.close();

  await home.control("rest", { request: "INIT_DATA", hang: true });
  await home.control("broker", { running: false });
  await home.control("state", { device: "客厅吊灯", function: { diming: 30 } });
  const page = await home.openApp(first.context());
  await page.getByRole("button", { name: "吊灯，开，亮度80%" }).waitFor();
  expect(await page.locator(".card b").allTextContents()).toEqual(names);

  await home.control("calm");
  await home.control("broker", { running: true });
  await page.getByRole("button", { name: "吊灯，开，亮度30%" }).waitFor();
});
