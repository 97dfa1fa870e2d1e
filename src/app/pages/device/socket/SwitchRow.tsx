import { appText } from "#app/translation/appText";
import { Toggle } from "#app/widgets/controls/Toggle";

/** Row that switches the load of a socket. */
export function SwitchRow({ isOn, toggle }: { isOn: boolean; toggle(): void }) {
  const label = appText("设备开关");
  return (
    <div className="row">
      <span className="one">{label}</span>
      <Toggle label={label} isOn={isOn} onFlip={toggle} />
    </div>
  );
}
