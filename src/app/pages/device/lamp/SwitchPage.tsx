import { _getSwitchState, switchCommand } from "#app/catalogue/switchState";
import type { ControlViewProps } from "#app/navigation/screenRegistries";
import { appText } from "#app/translation/appText";
import { CommandButtons } from "#app/widgets/controls/CommandButtons";
import { StatePicture } from "#app/widgets/controls/StatePicture";

/** Control view for everything that is only on or off. */
export function SwitchPage({ data }: ControlViewProps) {
  const isOn = _getSwitchState(data);
  return (
    <div className="controlview">
      <div className="stage">
        <StatePicture record={data} size={120} />
      </div>
      <CommandButtons
        record={data}
        buttons={[
          { label: appText("开"), isHighlighted: isOn, command: switchCommand(data, true) },
          { label: appText("关"), isHighlighted: !isOn, command: switchCommand(data, false) },
        ]}
      />
    </div>
  );
}
