import { toastShow } from "#app/base/toast";
import { appText } from "#app/translation/appText";

/**
 * Returns the next target temperature, warmer or colder. At the end of the range it shows a toast and returns
 * `undefined`. A value outside the range can only change towards the range.
 */
export function stepDegrees(
  wish: number,
  isWarmer: boolean,
  [lowest, highest]: readonly [number, number],
  step = 1,
): number | undefined {
  if (wish === (isWarmer ? highest : lowest)) {
    toastShow(appText(isWarmer ? "已经是最高温度" : "已经是最低温度"));
    return undefined;
  }
  if (isWarmer) return wish < highest ? Math.min(wish + step, highest) : wish;
  return wish > lowest ? Math.max(wish - step, lowest) : wish;
}
