import type { Page } from "playwright-core";
import { beforeAll, expect, test } from "vitest";
import { drag } from "./drag";
import { testHome } from "./testHome";
import { button } from "./userActions";

const home = testHome();
let page: Page;
beforeAll(async () => {
  page = await home.loggedInPhone();
  await page.getByRole("button", { name: "客厅", exact: true }).tap();
});

const stateOf = async (device: string) => (await home.control("state", { device })) as { function: object };

test("dragging dims a lamp and finally switches it off", async () => {
  await page.getByRole("button", { name: /^吊灯，/ }).tap();
  await drag(page.getByRole("slider", { name: "亮度" }), [0.8, 0.5], [0.5, 0.5], [0.25, 0.9]);
  await expect.poll(() => stateOf("客厅吊灯")).toMatchObject({ function: { switch_ch1: true, diming: 25 } });
  await drag(page.getByRole("slider", { name: "亮度" }), [0.25, 0.5], [-0.1, 0.5]);
  await expect.poll(() => stateOf("客厅吊灯")).toMatchObject({ function: { switch_ch1: false, diming: 0 } });
  await page.goBack();
  await page.getByRole("dialog").waitFor({ state: "detached" });
});

test("a spinner is shown on a slow lamp's button until the lamp has replied", async () => {
  await home.control("delay", { device: "客厅吊灯", ms: 2000 });
  await page.getByRole("button", { name: /^吊灯，/ }).tap();
  const [on, off] = [button(page, "开灯"), button(page, "关灯")];
  await on.tap();
  await on.locator(".wait").waitFor();
  expect(await off.getAttribute("aria-pressed"), "the reported state").toBe("true");
  await on.locator(".wait").waitFor({ state: "detached" });
  expect(await on.getAttribute("aria-pressed")).toBe("true");
  const slider = page.getByRole("slider", { name: "亮度" });
  await drag(slider, [0.5, 0.5], [0.7, 0.5]);
  await slider.locator(".wait").waitFor();
  expect(await on.locator(".wait").count()).toBe(0);
  await slider.locator(".wait").waitFor({ state: "detached" });
  await home.control("calm");
  await page.goBack();
  await page.getByRole("dialog").waitFor({ state: "detached" });
});

test("dragging changes the color of a lamp", async () => {
  await page.getByRole("button", { name: /^氛围灯，/ }).tap();
  await drag(page.getByRole("slider", { name: "颜色" }), [0.5, 0.5], [0.2, 0.5], [-0.1, 0.5]);
  await expect.poll(() => stateOf("客厅氛围灯")).toMatchObject({ function: { color: "006464" } });
  await drag(page.getByRole("slider", { name: "亮度" }), [0.5, 0.5], [0.5, 0.1]);
  const changed = { switch_ch1: true, diming: 90, color: "006464" };
  await expect.poll(() => stateOf("客厅氛围灯")).toMatchObject({ function: changed });
});
