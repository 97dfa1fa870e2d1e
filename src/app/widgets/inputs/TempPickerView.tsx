import { numberTexts } from "./numberTexts";
import { timeWheels } from "./timeWheels";
import { Wheels } from "./Wheels";

type Message = { temp: string } | { hour: string } | { minute: string };

interface TempPickerViewProps {
  /** What the value is, for who can't see it. */
  label?: string;
  temp?: string;
  minValue?: string;
  maxValue?: string;
  unit?: string;
  /** With a minute in place of `temp`: the time form. */
  hour?: string;
  minute?: string;
  /** Gets the one value that has changed. */
  onChangeMessage(message: Message): void;
}

/** A wheel for a whole number with its unit, or the two of a time of day. */
export function TempPickerView({
  label = "温度",
  temp = "",
  minValue = "0",
  maxValue = "0",
  unit,
  hour,
  minute = "",
  onChangeMessage,
}: TempPickerViewProps) {
  if (hour === undefined) {
    const column = { label, unit, items: numberTexts(Number(minValue), Number(maxValue)) };
    return <Wheels columns={[column]} chosen={[temp]} onTurn={([turned]) => onChangeMessage({ temp: turned! })} />;
  }
  return (
    <Wheels
      columns={[timeWheels.hour, timeWheels.minute]}
      chosen={[hour, minute]}
      onTurn={(turned) => onChangeMessage(turned[0] === hour ? { minute: turned[1]! } : { hour: turned[0]! })}
    />
  );
}
