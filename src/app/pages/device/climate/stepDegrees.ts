import { toastShow } from "#app/base/toast";
import { appText } from "#app/translation/appText";

/** The next wish, warmer or colder; at the end of the range nothing, which is told. A wish beyond the range only comes back. */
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
