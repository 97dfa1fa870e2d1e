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
  await touch.send("Input.dispatchTouchEvent", { type: "touchEnd", touchPoints: [] });
}
