import fc from "fast-check";
import { expect, test } from "vitest";
import { croppedArea, initialView, MAX_ZOOM, moveView, scaleOf } from "./photoView";

const side = fc.integer({ min: 1, max: 3000 });
const size = fc.record({ width: side, height: side });
const point = fc.record({ x: fc.integer({ min: -400, max: 400 }), y: fc.integer({ min: -400, max: 400 }) });
const moves = fc.array(fc.record({ from: point, to: point, growth: fc.double({ min: 0.1, max: 10, noNaN: true }) }));

test("the photo fills the frame after any movement", () => {
  fc.assert(
    fc.property(size, size, moves, (photo, frame, steps) => {
      const view = steps.reduce((now, step) => moveView(photo, frame, now, step), initialView(photo));
      const { x, y, width, height } = croppedArea(photo, frame, view);
      const slack = 1e-6 * Math.max(photo.width, photo.height);
      expect(Math.min(x, y, photo.width - x - width, photo.height - y - height)).toBeGreaterThanOrEqual(-slack);
      expect(width / height).toBeCloseTo(frame.width / frame.height, 6);
      expect(view.zoom).toBeLessThanOrEqual(MAX_ZOOM);
    }),
  );
});

test("the photo stays under two fingers that move and zoom it", () => {
  const [photo, frame] = [
    { width: 4000, height: 3000 },
    { width: 300, height: 600 },
  ];
  const before = moveView(photo, frame, initialView(photo), { from: { x: 0, y: 0 }, to: { x: 0, y: 0 }, growth: 2 });
  const [from, to] = [
    { x: 40, y: -80 },
    { x: 60, y: -50 },
  ];
  const after = moveView(photo, frame, before, { from, to, growth: 1.5 });
  const under = (view: typeof before, finger: typeof from) => {
    const scale = scaleOf(photo, frame, view.zoom);
    return [view.x + finger.x / scale, view.y + finger.y / scale];
  };
  expect(after.zoom).toBe(3);
  expect(under(after, to)).toEqual(under(before, from).map((dot) => expect.closeTo(dot, 6)));
});
