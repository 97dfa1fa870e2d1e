import { useState } from "react";
import type { Fields } from "#app/base/records";
import { toastShow } from "#app/base/toast";
import type { RecordOf } from "#app/catalogue/deviceTypes";
import { publishToConfigWithResult } from "#app/communication/command/Mqtt";
import { markPending } from "#app/model/pendingCommands";
import { stateOf } from "#app/model/stateInfo";
import type { ControlViewProps } from "#app/navigation/screenRegistries";
import { appText } from "#app/translation/appText";
import { PendingSpinner } from "#app/widgets/controls/PendingSpinner";
import { Picture } from "#app/widgets/controls/Picture";
import { sendDeviceCommand } from "#app/widgets/controls/sendDeviceCommand";
import { Toggle } from "#app/widgets/controls/Toggle";
import { useProtectionSwitch } from "#app/widgets/hooks/useProtectionSwitch";
import { useReadOnMount } from "#app/widgets/hooks/useReadOnMount";
import { EnergyHistory } from "./EnergyHistory";
import { Limite_Setting_Modal } from "./Limite_Setting_Modal";
import { SwitchConfirmation } from "./SwitchConfirmation";
import { writeLimit } from "./writeLimit";
import "#app/pages/device/metering.css";
import "./energy.css";

/** Truncates instead of rounding: energy that isn't used up yet must not be counted. */
const twoDecimals = (value: unknown): number => Number(String(value).replace(/(\.\d\d)\d+$/, "$1")) || 0;

const TILES = [
  { key: "electricity", name: "用电量", picture: "electric_monitor", unit: "kW·h", textOf: twoDecimals },
  { key: "power", name: "功率", picture: "power_back", unit: "kw", textOf: String },
  { key: "voltage", name: "电压", picture: "smartsocket_v", unit: "V", textOf: String },
  { key: "current", name: "电流", picture: "smartsocket_a", unit: "A", textOf: String },
] as const;

const READ = { electricity: "", voltage: "", current: "", power: "" };

/**
 * Control view of a power monitor: switches one load, shows its power and energy, and sets the limits that protect it.
 */
export function ElectricMonitor({ data }: ControlViewProps<RecordOf<"powerMonitor">>) {
  const { function: state, configuration } = stateOf(data);
  const isOn = Boolean(state.switch_ch1);
  const [requested, setRequested] = useState<boolean>();
  const [isLimiting, setLimiting] = useState(false);
  const protection = useProtectionSwitch(data, "over_protected", appText("成功").trim());
  useReadOnMount(data, READ, toastShow);

  const switchLoad = (next: boolean) => {
    setRequested(undefined);
    sendDeviceCommand(data, { switch_ch1: next }, markPending(data, "power"));
  };
  const limit = (limits: Fields) => writeLimit(publishToConfigWithResult, data, limits);
  const protect = appText("越限保护");
  return (
    <div className="metering energy">
      <EnergyHistory deviceKey={data.deviceKey} type="bar">
        <button
          type="button"
          className="power hit"
          aria-label={appText("开关").trim()}
          aria-pressed={isOn}
          onClick={() => setRequested(!isOn)}
        >
          <Picture name={isOn ? "power_on" : "power_off"} className="state" />
          <PendingSpinner record={data} button="power" />
        </button>
      </EnergyHistory>
      <dl className="figures">
        {TILES.map(({ key, name, picture, unit, textOf }) => (
          <div key={key}>
            <Picture name={picture} size={40} />
            <dt>{appText(name)}</dt>
            <dd>
              {textOf(state[key] ?? 0)}
              <i>{unit}</i>
            </dd>
          </div>
        ))}
      </dl>
      <div className="row">
        <Picture name="side_defence" size={40} />
        <button type="button" className="opens" onClick={() => setLimiting(true)}>
          {protect}
          <Picture name="common_click_right" className="go" />
        </button>
        <Toggle label={protect} isOn={Boolean(protection.value)} onFlip={() => protection.set(!protection.value)} />
      </div>
      <SwitchConfirmation requested={requested} confirm={switchLoad} cancel={() => setRequested(undefined)} />
      {isLimiting && <Limite_Setting_Modal values={configuration} close={() => setLimiting(false)} onValues={limit} />}
    </div>
  );
}
