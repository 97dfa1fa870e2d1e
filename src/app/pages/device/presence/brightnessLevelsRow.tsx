import { appText } from "#app/translation/appText";
import { LimitDialog } from "#app/widgets/dialogs/LimitDialog";
import type { Setting } from "#app/widgets/lists/SettingRow";
import { leadingNumber } from "./leadingNumber";

/**
 * Returns the row for the brightness levels of a lamp: it is switched on below the first one, and off above the second
 * one.
 */
export function brightnessLevelsRow(brightness: number): Setting {
  const error = appText("输入阈值范围有误");
  const level = (key: string, label: string) => ({
    key,
    label,
    unit: "%",
    read: (text: string) => (text === "" ? 0 : leadingNumber(text)),
    error,
  });
  const [open, close] = ["light_open_threshold", "light_close_threshold"] as const;
  return {
    label: appText("亮度设定"),
    key: open,
    unit: "%",
    dialog: ({ values, ...dialog }) => (
      <LimitDialog
        title={appText("亮度设定")}
        tip={`${appText("当前亮度")}${Math.trunc(brightness)}%`}
        fields={[level(open, appText("开灯阈值")), level(close, appText("关灯阈值"))]}
        check={(levels) => (levels[open] < levels[close] && levels[close] <= 100 ? undefined : error)}
        values={{ [open]: values[open] || "", [close]: values[close] || "" }}
        leavesBeside
        {...dialog}
      />
    ),
  };
}
