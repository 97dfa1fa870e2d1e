import type { Browser, Page } from "playwright-core";
import { build, type Rollup } from "vite";
import { afterAll, beforeAll, expect, test } from "vitest";
import { openBrowser } from "./browser";
import { drag } from "./drag";
import type { PagerWindow } from "./pagerPage";

let browser: Browser;
let html: string;

beforeAll(async () => {
  const { output } = (await build({
    configFile: false,
    logLevel: "error",
    build: { write: false, rollupOptions: { input: "test/pagerPage.tsx" } },
  })) as Rollup.RollupOutput;
  const [style, script] = [".css", ".js"].map((ending) => {
    const file = output.find(({ fileName }) => fileName.endsWith(ending))!;
    return file.type === "chunk" ? file.code : file.source;
  });
  html = `<!doctype html><meta name="viewport" content="width=device-width"><style>body{margin:0}${style}</style>
    <body><script type="module">${script}</script>`;
  browser = await openBrowser();
});
afterAll(() => browser.close());

const turns = (page: Page) => page.evaluate(() => (window as unknown as PagerWindow).turns.splice(0));
const go = (page: Page, at: number) => page.evaluate((place) => (window as unknown as PagerWindow).go(place), at);
/** Waits until only this page is in the middle, and then for further events of the pager. */
async function waitForPage(page: Page, name: string): Promise<void> {
  const isThere = (text: string) => {
    const { left, right } = [...document.querySelectorAll("button")]
      .find((button) => button.textContent === text)!
      .getBoundingClientRect();
    return Math.abs(left + right - innerWidth) < 2;
  };
  await page.waitForFunction(isThere, name);
  await page.waitForTimeout(300);
}
const dot = (page: Page) => page.locator(".dots i").evaluateAll((all) => all.findIndex((i) => i.className === "sel"));

test.each(["", "#peeping"])(
  "a pager%s can be moved by dragging, by its parent, with keys and by its dots, and reports where it stops",
  async (form) => {
    const context = await browser.newContext({ viewport: { width: 390, height: 844 }, hasTouch: true, isMobile: true });
    const page = await context.newPage();
    await page.route("http://pager/", (route) => route.fulfill({ contentType: "text/html", body: html }));
    await page.goto(`http://pager/${form}`);
    await waitForPage(page, "two");
    expect([await turns(page), await dot(page)]).toEqual([[], 1]);

    await drag(page.locator(".pages"), [0.9, 0.5], [0.6, 0.5], [0.2, 0.5]);
    await waitForPage(page, "three");
    expect([await turns(page), await dot(page)]).toEqual([[2], 2]);

    // Passes two other pages without reporting them, and turns back before it has arrived.
    await go(page, 0);
    await waitForPage(page, "one");
    await go(page, 3);
    await page.waitForTimeout(50);
    await go(page, 1);
    await waitForPage(page, "two");
    expect([await turns(page), await dot(page)]).toEqual([[], 1]);

    await page.getByText("two").focus();
    for (const key of ["ArrowRight", "ArrowRight", "ArrowLeft"]) await page.keyboard.press(key);
    await waitForPage(page, "three");
    expect(await turns(page)).toEqual([2, 3, 2]);
    // The keyboard focus is still on the second page.
    for (const _ of "34") await page.keyboard.press("Tab");
    await waitForPage(page, "four");
    expect(await turns(page)).toEqual([3]);

    await page.setViewportSize({ width: 844, height: 390 });
    await waitForPage(page, "four");
    expect([await turns(page), await dot(page)]).toEqual([[], 3]);

    await page.locator(".dots i").first().click();
    await waitForPage(page, "one");
    expect([await turns(page), await dot(page)]).toEqual([[0], 0]);
    await context.close();
  },
);
