import { parseRecord } from "#app/base/parseJson";
import { GlobalStyles } from "#app/look/GlobalStyles";
import { Storage } from "#app/model/Storage";
import { windowSize } from "#app/platform/phone";

/** Position (px) of the speech ball in the app's window. */
export interface BallPosition {
  left: number;
  top: number;
}

const KEY = "speechBallPlace";

/** Size (px) of the ball. The stylesheet has the same value. */
const ballSize = (width: number): number => width / 6;

function defaultPosition(): BallPosition {
  const { width } = windowSize();
  return { left: width - 1.5 * ballSize(width), top: GlobalStyles.simpleTitleViewHeight };
}

/** Returns the nearest position at which the whole ball is in the window. */
export function clampToWindow({ left, top }: BallPosition): BallPosition {
  const { width, height } = windowSize();
  const size = ballSize(width);
  return { left: Math.min(Math.max(left, 0), width - size), top: Math.min(Math.max(top, 0), height - size) };
}

/** Whether the ball covers the end of the network banner, which is 40 px high and under the title bar. */
export const isOverBanner = ({ left, top }: BallPosition): boolean =>
  left > windowSize().width / 2 && top < GlobalStyles.simpleTitleViewHeight + 40;

/** Returns the position at the nearer side edge. */
export function snapToEdge({ left, top }: BallPosition): BallPosition {
  const { width } = windowSize();
  const size = ballSize(width);
  return { left: left + size / 2 <= width / 2 ? 0 : width - size, top };
}

/** Reads the position where the user left the ball, also before an app restart. Defaults to the upper right corner. */
export const readBallPosition = (answer: (position: BallPosition) => void): void =>
  Storage.get(KEY, (text) => {
    const { left, top } = parseRecord(text) ?? {};
    answer(typeof left === "number" && typeof top === "number" ? { left, top } : defaultPosition());
  });

export const saveBallPosition = (position: BallPosition): void => Storage.save(KEY, JSON.stringify(position));
