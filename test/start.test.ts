import { afterAll, beforeAll, expect, test } from "vitest";
import { TestHome } from "./home";

let home: TestHome;
beforeAll(async () => {
  home = await TestHome.open();
});
afterAll(() => home.close());

test("the address opens the app without an error", async () => {
  const page = await home.phone();
  const errors: unknown[] = [];
  page.on("pageerror", (error) => errors.push(error));
  await page.reload();
  await page.locator(".screen").first().waitFor();
  expect(errors).toEqual([]);
});
