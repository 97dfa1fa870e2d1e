import { toastShow } from "#app/base/toast";
import { appText } from "#app/translation/appText";

/**
 * Returns the next target temperature, warmer or colder. At the end of the range it shows a toast and returns
 * `undefined`. A value outside the range can only change towards the range.
 */
export function stepDegrees(
  target: number,
  isWarmer: boolean,
  [lowest, highest]: readonly [number, number],
  step = 1,
): number | undefined {
  if (target === (isWarmer ? highest : lowest)) {
    toastShow(appText(isWarmer ? "已经是最高温度" : "已经是最低温度"));
    return undefined;
  }
  if (isWarmer) return target < highest ? Math.min(target + step, highest) : target;
  return target > lowest ? Math.max(target - step, lowest) : target;
}
