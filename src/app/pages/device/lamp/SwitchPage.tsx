import { _getSwitchState, switchCommand } from "../../../catalogue/switchState";
import type { ControlViewProps } from "../../../navigation/registers";
import { appText } from "../../../translation/appText";
import { CommandButtons } from "../../../widgets/controls/CommandButtons";
import { StatePicture } from "../../../widgets/controls/StatePicture";

/** Controls whatever can only be on or off. */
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
          { label: appText("开"), lit: isOn, command: switchCommand(data, true) },
          { label: appText("关"), lit: !isOn, command: switchCommand(data, false) },
        ]}
      />
    </div>
  );
}
