import { useState } from "react";
import { toastShow } from "#app/base/toast";
import { appText } from "#app/translation/appText";
import { SelectionMark } from "#app/widgets/controls/SelectionMark";
import { Box } from "#app/widgets/dialogs/PopUpBox";
import { blurTextField } from "#app/widgets/inputs/blurTextField";
import { Text_Input } from "#app/widgets/inputs/Text_Input";
import { leadingNumber } from "./leadingNumber";
import "./presence.css";

/** Preset times (min). */
const PRESETS = [2, 5, 10];
const MAX_SECONDS = 60_000;

interface TimeDialogProps {
  title: string;
  /** In seconds, like all times here. */
  time: number;
  shortest: number;
  /** Toast for a time that is too short or too long. */
  error: string;
  close(): void;
  onTime(time: number): void;
}

/** Dialog for a time: one of the presets, or minutes and seconds. */
export function TimeDialog({ title, time: start, shortest, error, close, onTime }: TimeDialogProps) {
  const [typed, setTyped] = useState({ minutes: `${Math.trunc(start / 60) || ""}`, seconds: `${start % 60 || ""}` });
  const time = 60 * (leadingNumber(typed.minutes) ?? 0) + (leadingNumber(typed.seconds) ?? 0);
  const confirm = () => {
    if (time < shortest || time > MAX_SECONDS) return toastShow(error);
    close();
    onTime(time);
  };
  const buttons = [
    { text: appText("取消"), action: close },
    { text: appText("确定"), action: confirm },
  ];
  const field = (part: keyof typeof typed, unit: string) => (
    // biome-ignore lint/a11y/noLabelWithoutControl: the text field is its control
    <label>
      <Text_Input
        message={typed[part]}
        onValueChanged={(text) => setTyped((others) => ({ ...others, [part]: text }))}
        keyboardType="numeric"
        maxLength={5}
      />
      <span>{unit}</span>
    </label>
  );
  return (
    <Box title={title} buttons={buttons} className="timechoice" onGround={() => blurTextField() || close()}>
      {PRESETS.map((minutes) => (
        <button
          type="button"
          className="row"
          key={minutes}
          aria-pressed={time === 60 * minutes}
          onClick={() => setTyped({ minutes: `${minutes}`, seconds: "" })}
        >
          <span className="one">{appText(`${minutes}分钟`)}</span>
          <SelectionMark isSelected={time === 60 * minutes} />
        </button>
      ))}
      <div className="row">
        <span className="one">{appText("自定义")}</span>
        {field("minutes", appText("分"))}
        {field("seconds", appText("秒"))}
      </div>
    </Box>
  );
}
