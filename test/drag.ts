import type { Locator } from "playwright-core";

/** Drags a finger over a slider, between places given as fractions of its size. */
export async function drag(slider: Locator, ...places: [x: number, y: number][]): Promise<void> {
  // Waits until it stands still.
  await slider.scrollIntoViewIfNeeded();
  const box = (await slider.boundingBox())!;
  const touch = await slider.page().context().newCDPSession(slider.page());
  for (const [place, [x, y]] of places.entries()) {
    const touchPoints = [{ x: box.x + x * box.width, y: box.y + y * box.height }];
    await touch.send("Input.dispatchTouchEvent", { type: place ? "touchMove" : "touchStart", touchPoints });
  }
  // It rests before it lifts: a flung list would roll on, how far depends on the machine.
  await slider.page().waitForTimeout(100);
  await touch.send("Input.dispatchTouchEvent", { type: "touchEnd", touchPoints: [] });
}

/** Holds a tile until it rises, and drops it in the place of another one. */
export async function dragTo(tile: Locator, other: Locator): Promise<void> {
  const page = tile.page();
  // A page that is still coming lets a finger through to the one below.
  await tile.tap({ trial: true });
  const middle = async (place: Locator) => {
    const { x, y, width, height } = (await place.boundingBox())!;
    return { x: x + width / 2, y: y + height / 2 };
  };
  const [from, to] = [await middle(tile), await middle(other)];
  const touch = await page.context().newCDPSession(page);
  await touch.send("Input.dispatchTouchEvent", { type: "touchStart", touchPoints: [from] });
  await page.locator(".lifted").waitFor();
  await touch.send("Input.dispatchTouchEvent", { type: "touchMove", touchPoints: [to] });
  // Told once the others make way.
  const name = await tile.locator(".one").first().textContent();
  const place = (await other.evaluate((element) => [...element.parentElement!.children].indexOf(element))) + 1;
  await page.getByText(`${name}在位置${place}`).waitFor({ state: "attached" });
  await touch.send("Input.dispatchTouchEvent", { type: "touchEnd", touchPoints: [] });
  await page.locator(".lifted").waitFor({ state: "detached" });
  // For 50 ms a tap still counts as the end of the drag.
  await page.waitForTimeout(100);
}
