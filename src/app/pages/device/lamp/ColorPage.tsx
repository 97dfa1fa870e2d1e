import { useState } from "react";
import { brightnessOf, dimCommand, lampCommand } from "#app/catalogue/dimming";
import { _getSwitchState } from "#app/catalogue/switchState";
import { markPending } from "#app/model/pendingCommands";
import { stateOf } from "#app/model/stateInfo";
import type { ControlViewProps } from "#app/navigation/screenRegistries";
import { appText } from "#app/translation/appText";
import { type ColorChoice, ColorPicker } from "#app/widgets/controls/ColorPicker";
import { CommandButtons } from "#app/widgets/controls/CommandButtons";
import { LampColor, lampColorOf } from "#app/widgets/controls/LampColor";
import { PendingSpinner } from "#app/widgets/controls/PendingSpinner";
import { StatePicture } from "#app/widgets/controls/StatePicture";
import { sendDeviceCommand } from "#app/widgets/controls/sendDeviceCommand";
import { useDragFreeze } from "#app/widgets/hooks/useDragFreeze";
import "./lamp.css";

/** Control view of a color lamp. */
export function ColorPage({ data }: ControlViewProps) {
  const [lampColor] = useState(() => new LampColor());
  const { draggedValue, drag, release, drop } = useDragFreeze<ColorChoice, typeof data>(data);
  const isOn = _getSwitchState(data);
  const light = brightnessOf(data);
  const { color } = stateOf(data).function;
  const pick = (choice: ColorChoice, isLast: boolean) => {
    const command = { ...dimCommand(data, choice.light), color: lampColor.toLamp(choice.color) };
    const clearPending = markPending(data, "picker");
    sendDeviceCommand(data, command, (isOk) => {
      clearPending();
      // Until the last command has a reply, reports may contain colors from the middle of the drag.
      if (isLast) (isOk ? release : drop)(choice);
    });
  };
  const dragged = draggedValue && { light: draggedValue.light, color: lampColorOf(draggedValue.color) };
  return (
    <div className="controlview colorlamp">
      <div className="stage">
        <StatePicture record={data} size={60} />
      </div>
      <ColorPicker value={draggedValue ?? { color: lampColor.toPicker(color), light }} onDrag={drag} onPick={pick}>
        <PendingSpinner record={data} button="picker" />
      </ColorPicker>
      <CommandButtons
        record={data}
        buttons={[
          { label: appText("开"), isHighlighted: isOn, command: lampCommand(data, true, dragged) },
          { label: appText("关"), isHighlighted: !isOn, command: lampCommand(data, false, dragged) },
        ]}
      />
    </div>
  );
}
