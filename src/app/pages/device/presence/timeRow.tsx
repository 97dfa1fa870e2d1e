import { appText } from "#app/translation/appText";
import type { Setting } from "#app/widgets/lists/SettingRow";
import { TimeDialog } from "./TimeDialog";

const timeText = (time: unknown): string =>
  `${Math.trunc(Number(time) / 60)}${appText("分")} ${Number(time) % 60}${appText("秒")}`;

/** Returns the row for a time in seconds. */
export const timeRow = (label: string, key: string, shortest: number, error: string): Setting => ({
  label,
  key,
  text: timeText,
  dialog: ({ values, close, onValues }) => (
    <TimeDialog
      title={label}
      time={values[key]}
      shortest={shortest}
      error={error}
      close={close}
      onTime={(time) => onValues({ [key]: time })}
    />
  ),
});
