import { test } from "vitest";
import { testHome } from "./testHome";

const home = testHome();

test("the address opens the app", async () => {
  const page = await home.phone();
  await page.locator(".screen").first().waitFor();
});

test("a page that stayed open works on when its host was started anew", async () => {
  const page = await home.phone();
  await home.logIn(page);
  await home.restartHost();
  // Whether the banner shows meanwhile depends on who first gets the page the new secret.
  await home.control("state", { device: "客厅沙发灯", on: false });
  await page.getByRole("button", { name: "沙发灯，关" }).waitFor();
  await home.restartHost();
  await page.getByRole("button", { name: "离家" }).tap();
  await page.getByText("执行成功").waitFor();
});
