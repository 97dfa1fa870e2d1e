import { readdirSync, readFileSync } from "node:fs";
import { dirname, join } from "node:path";
import type { Page } from "playwright-core";
import { expect, test } from "vitest";
import { testHome } from "./testHome";

const home = testHome();

const FOLDER = "src/app/pages";
/** These pages read from their route which room or device to show. */
const NEEDS_ID = ["DeviceOfRoom", "DeviceInfoView"];

/** Returns the registered pages without inputs of their own. */
function plainPages(): string[] {
  const files = readdirSync(FOLDER, { recursive: true, encoding: "utf8" }).filter((file) => /screens\.ts$/.test(file));
  const names = files.flatMap((register) => {
    const rows = readFileSync(join(FOLDER, register), "utf8").matchAll(
      /(\w+): \(\) =>\s+import\("(.+)"\)\.then\(\(module\) => module\.(\w+)\)/g,
    );
    const isPlain = ([, , file, component]: string[]) =>
      new RegExp(`\\b${component}( = )?\\([^()]*: PageProps\\)`).test(
        readFileSync(join(FOLDER, dirname(register), `${file}.tsx`), "utf8"),
      );
    return Array.from(rows)
      .filter(isPlain)
      .map(([, name]) => name!);
  });
  return names.filter((name) => !NEEDS_ID.includes(name));
}

/** Opens a page above the home, with the navigator of the home's screen. */
const open = (page: Page, name: string) =>
  page.evaluate((component) => {
    const screen = Object.entries(document.querySelector("main")!);
    const [, props] = screen.find(([key]) => key.startsWith("__reactProps$"))!;
    props.children.props.navigator.push({ name: component, component });
  }, name);

test("each page without inputs opens, has the focus, and closes with the back key", async () => {
  const page = await home.loggedInPhone();
  const screens = page.locator("main");
  const names = plainPages();
  expect(names.length).toBeGreaterThan(25);
  const errors: string[] = [];
  let shown = "";
  page.on("console", (line) => line.type() === "error" && errors.push(`${shown}: ${line.text()}`));
  await page.evaluate(() =>
    addEventListener("focusin", ({ target }) => {
      if ((target as Element).matches("main + main h1")) performance.mark("title");
    }),
  );
  /** Opens and closes the page. Returns how often its title has got the focus. */
  const visit = async (name: string) => {
    shown = name;
    await page.evaluate(() => performance.clearMarks("title"));
    await open(page, name);
    await expect.poll(() => screens.nth(1).innerText(), { message: name }).not.toBe("");
    // Screen readers read the element with the focus.
    const focused = screens.nth(1).locator(":is(h1:not(:empty), input):focus");
    await expect.poll(() => focused.count(), { message: `the focus in ${name}` }).toBe(1);
    // Replies to the page's requests usually arrive within this time.
    await page.waitForTimeout(100);
    const titles = await page.evaluate(() => performance.getEntriesByName("title").length);
    if (await page.getByText("出了点问题").count()) errors.push(`${name} is broken`);
    await page.evaluate(() => history.back());
    await expect.poll(() => screens.count(), { message: name }).toBe(1);
    return titles;
  };
  for (const name of names) {
    // A loading overlay that appears after the title got the focus makes screen readers read the title again. On a busy
    // machine, any overlay can be late once.
    if ((await visit(name)) > 1 && (await visit(name)) > 1) errors.push(`the title of ${name} got the focus twice`);
  }
  expect(errors).toEqual([]);
});
