import { useState } from "react";
import { isOffline } from "../../../catalogue/isOffline";
import { stateOf } from "../../../model/stateInfo";
import type { ControlViewProps } from "../../../navigation/registers";
import { appText } from "../../../translation/appText";
import { type ColorChoice, ColorPicker } from "../../../widgets/controls/ColorPicker";
import { CommandButtons } from "../../../widgets/controls/CommandButtons";
import { lookOf } from "../../../widgets/controls/lookOf";
import { Picture } from "../../../widgets/controls/Picture";
import { writeFunction } from "../../../widgets/controls/writeFunction";
import { useDragFreeze } from "../../../widgets/hooks/useDragFreeze";
import { percentOf } from "./dimming";
import { LampColor } from "./LampColor";

/** Controls a colour lamp. */
export function ColorPage({ data }: ControlViewProps) {
  const [lampColor] = useState(() => new LampColor());
  const { finger, drag, release, drop } = useDragFreeze<ColorChoice, typeof data>(data);
  const { switch_ch1, diming, color } = stateOf(data).function;
  const isOn = switch_ch1 === true;
  const light = percentOf(diming);
  const pick = (choice: ColorChoice, isLast: boolean) => {
    const command = { switch_ch1: choice.light !== 0, diming: choice.light, color: lampColor.toLamp(choice.color) };
    // Until the last command is answered, reports may still tell of colours on the way.
    writeFunction(data, command, (isOk) => isLast && (isOk ? release(choice) : drop(choice)));
  };
  return (
    <div className="controlview spread">
      <Picture name="icon/d_on_light_color.png" look={lookOf(isOn, isOffline(data))} size={60} />
      <ColorPicker value={finger ?? { color: lampColor.toPicker(color), light }} onDrag={drag} onPick={pick} />
      <CommandButtons
        record={data}
        buttons={[
          { label: appText("开"), lit: isOn, command: { switch_ch1: true, diming: light || 100, color } },
          { label: appText("关"), lit: !isOn, command: { switch_ch1: false, diming: light, color } },
        ]}
      />
    </div>
  );
}
