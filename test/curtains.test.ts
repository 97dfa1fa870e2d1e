import type { Page } from "playwright-core";
import { beforeAll, expect, test } from "vitest";
import type { Fields } from "#app/base/records";
import { drag } from "./drag";
import { testHome } from "./testHome";

const home = testHome();
let page: Page;
beforeAll(async () => {
  await home.control("house", { show: true });
  page = await home.loggedInPhone();
  await page.getByRole("button", { name: "窗帘", exact: true }).tap();
});

test("a blind can be closed by dragging, and stopped on its way", async () => {
  await page.getByRole("button", { name: /^管状卷帘，开/ }).tap();
  await drag(page.getByRole("slider", { name: "开度" }).first(), [0.5, 0], [0.5, 0.55], [0.5, 1]);
  await page.getByText(/开度：[2-8]0%/).waitFor();
  await page.getByRole("button", { name: "暂停", exact: true }).tap();
  // Long enough to close completely.
  await page.waitForTimeout(2500);
  const { function: state } = (await home.control("state", { device: "窗帘管状卷帘" })) as { function: Fields };
  const percent = state["curtain_percent"];
  expect([percent > 0, percent < 100]).toEqual([true, true]);
  await page.getByText(`开度：${percent}%`).waitFor();
});
