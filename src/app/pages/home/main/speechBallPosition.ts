import { parseRecord } from "#app/base/parseJson";
import { GlobalStyles } from "#app/look/GlobalStyles";
import { Storage } from "#app/model/Storage";
import { windowSize } from "#app/platform/phone";

/** Where the speech ball stands in the app's window. */
export interface Place {
  left: number;
  top: number;
}

const KEY = "speechBallPlace";

/** The ball's side; the stylesheet has the same. */
const sideIn = (width: number): number => width / 6;

function usualPlace(): Place {
  const { width } = windowSize();
  return { left: width - 1.5 * sideIn(width), top: GlobalStyles.simpleTitleViewHeight };
}

/** The nearest place at which the whole ball is in the window. */
export function placeInside({ left, top }: Place): Place {
  const { width, height } = windowSize();
  const side = sideIn(width);
  return { left: Math.min(Math.max(left, 0), width - side), top: Math.min(Math.max(top, 0), height - side) };
}

/** Whether the ball covers the end of the network banner, which is 40 px high and under the title bar. */
export const isOverBanner = ({ left, top }: Place): boolean =>
  left > windowSize().width / 2 && top < GlobalStyles.simpleTitleViewHeight + 40;

/** At the side edge that is nearer. */
export function placeAtEdge({ left, top }: Place): Place {
  const { width } = windowSize();
  const side = sideIn(width);
  return { left: left + side / 2 <= width / 2 ? 0 : width - side, top };
}

/** Where the user has left the ball, also in an earlier run. */
export const readPlace = (answer: (place: Place) => void): void =>
  Storage.get(KEY, (text) => {
    const { left, top } = parseRecord(text) ?? {};
    answer(typeof left === "number" && typeof top === "number" ? { left, top } : usualPlace());
  });

export const saveBallPosition = (place: Place): void => Storage.save(KEY, JSON.stringify(place));
