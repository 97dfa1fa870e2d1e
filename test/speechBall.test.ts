import { expect, test } from "vitest";
import { drag } from "./drag";
import { testHome } from "./testHome";
import { button, reopen } from "./userActions";

const home = testHome();

test("the ball for voice control can be dragged after a long press, and keeps its position after a restart", async () => {
  const page = await home.loggedInPhone();
  const ball = button(page, "语音控制");
  const place = async () => {
    const { x, y } = (await ball.boundingBox())!;
    return [Math.round(x), Math.round(y)];
  };
  const away: [number, number][] = [
    [0.5, 0.5],
    [0, 2.5],
    [-1.5, 4.5],
  ];
  const [x = 0, y = 0] = await place();
  await drag(ball, ...away);
  expect(await place()).toEqual([x, y]);

  await ball.click({ delay: 700 });
  await drag(ball, ...away);
  const left = [x - 130, y + 260];
  expect(await place()).toEqual(left);

  await reopen(page);
  await ball.waitFor();
  expect(await place()).toEqual(left);
  await page.setViewportSize({ width: 390, height: 300 });
  await expect.poll(place).toEqual([left[0], 300 - 65]);
});
