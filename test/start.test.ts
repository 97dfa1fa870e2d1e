import { afterAll, beforeAll, test } from "vitest";
import { TestHome } from "./home";

let home: TestHome;
beforeAll(async () => {
  home = await TestHome.open();
});
afterAll(() => home.close());

test("the address opens the app", async () => {
  const page = await home.phone();
  await page.locator(".screen").first().waitFor();
});

test("a page that stayed open works on when its host was started anew", async () => {
  const page = await home.phone();
  await home.logIn(page);
  await home.restartHost();
  await page.getByText("当前网络不可用").waitFor();
  await page.getByText("当前网络不可用").waitFor({ state: "detached" });
  await home.restartHost();
  await page.getByRole("button", { name: "离家" }).tap();
  await page.getByText("执行成功").waitFor();
});
