import { useState } from "react";
import { brightnessOf, dimCommand, lampCommand } from "#app/catalogue/dimming";
import { _getSwitchState } from "#app/catalogue/switchState";
import { sendOff } from "#app/model/onItsWay";
import { stateOf } from "#app/model/stateInfo";
import type { ControlViewProps } from "#app/navigation/registers";
import { appText } from "#app/translation/appText";
import { type ColorChoice, ColorPicker } from "#app/widgets/controls/ColorPicker";
import { CommandButtons } from "#app/widgets/controls/CommandButtons";
import { LampColor, lampColorOf } from "#app/widgets/controls/LampColor";
import { StatePicture } from "#app/widgets/controls/StatePicture";
import { Wait } from "#app/widgets/controls/Wait";
import { writeFunction } from "#app/widgets/controls/writeFunction";
import { useDragFreeze } from "#app/widgets/hooks/useDragFreeze";
import "./lamp.css";

/** Controls a colour lamp. */
export function ColorPage({ data }: ControlViewProps) {
  const [lampColor] = useState(() => new LampColor());
  const { finger, drag, release, drop } = useDragFreeze<ColorChoice, typeof data>(data);
  const isOn = _getSwitchState(data);
  const light = brightnessOf(data);
  const { color } = stateOf(data).function;
  const pick = (choice: ColorChoice, isLast: boolean) => {
    const command = { ...dimCommand(data, choice.light), color: lampColor.toLamp(choice.color) };
    const arrive = sendOff(data, "picker");
    writeFunction(data, command, (isOk) => {
      arrive();
      // Until the last command is answered, reports may still tell of colours on the way.
      if (isLast) (isOk ? release : drop)(choice);
    });
  };
  const chosen = finger && { light: finger.light, color: lampColorOf(finger.color) };
  return (
    <div className="controlview colorlamp">
      <div className="stage">
        <StatePicture record={data} size={60} />
      </div>
      <ColorPicker value={finger ?? { color: lampColor.toPicker(color), light }} onDrag={drag} onPick={pick}>
        <Wait record={data} button="picker" />
      </ColorPicker>
      <CommandButtons
        record={data}
        buttons={[
          { label: appText("开"), lit: isOn, command: lampCommand(data, true, chosen) },
          { label: appText("关"), lit: !isOn, command: lampCommand(data, false, chosen) },
        ]}
      />
    </div>
  );
}
