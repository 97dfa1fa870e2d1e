import type { Locator } from "playwright-core";

/** Drags over a slider. The positions are fractions of its size. */
export async function drag(slider: Locator, ...places: [x: number, y: number][]): Promise<void> {
  // Waits until the slider has stopped moving.
  await slider.scrollIntoViewIfNeeded();
  const box = (await slider.boundingBox())!;
  const touch = await slider.page().context().newCDPSession(slider.page());
  for (const [index, [x, y]] of places.entries()) {
    const touchPoints = [{ x: box.x + x * box.width, y: box.y + y * box.height }];
    await touch.send("Input.dispatchTouchEvent", { type: index ? "touchMove" : "touchStart", touchPoints });
  }
  // Pauses before the release: otherwise a list would keep scrolling, by a distance that depends on the machine.
  await slider.page().waitForTimeout(100);
  await touch.send("Input.dispatchTouchEvent", { type: "touchEnd", touchPoints: [] });
}

/**
 * Holds a tile until it is lifted, and drops it at the position of another one. `whileLifted` may move the page in
 * between.
 */
export async function dragTo(tile: Locator, other: Locator, whileLifted?: () => Promise<unknown>): Promise<void> {
  const page = tile.page();
  // While a page is opening, touches still reach the page below.
  await tile.tap({ trial: true });
  const middle = async (element: Locator) => {
    const { x, y, width, height } = (await element.boundingBox())!;
    return { x: x + width / 2, y: y + height / 2 };
  };
  const touch = await page.context().newCDPSession(page);
  await touch.send("Input.dispatchTouchEvent", { type: "touchStart", touchPoints: [await middle(tile)] });
  await page.locator(".lifted").waitFor();
  await whileLifted?.();
  const to = await middle(other);
  await touch.send("Input.dispatchTouchEvent", { type: "touchMove", touchPoints: [to] });
  // Announced once the other tiles have moved.
  const name = await tile.locator(".one").first().textContent();
  const index = (await other.evaluate((element) => [...element.parentElement!.children].indexOf(element))) + 1;
  await page.getByText(`${name}在位置${index}`).waitFor({ state: "attached" });
  await touch.send("Input.dispatchTouchEvent", { type: "touchEnd", touchPoints: [] });
  await page.locator(".lifted").waitFor({ state: "detached" });
  // For 50 ms, a tap is still treated as the end of the drag.
  await page.waitForTimeout(100);
}
