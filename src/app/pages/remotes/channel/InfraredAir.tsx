import { useState } from "react";
import { type KeyHandlers, PictureKey, useKeyHandlers } from "#app/automation/remote/KeypadView";
import type { RemoteKey } from "#app/automation/remote/keypads";
import { StateRemote } from "#app/automation/remote/StateRemote";
import { WheelsWithButton } from "#app/automation/remote/WheelsWithButton";
import type { VdeviceRecord } from "#app/base/records";
import { toastShow } from "#app/base/toast";
import { commandTarget } from "#app/catalogue/DataConvertCenter";
import { publishWithResult } from "#app/communication/command/Mqtt";
import { stateOf } from "#app/model/stateInfo";
import type { ControlViewProps } from "#app/navigation/screenRegistries";
import { appText } from "#app/translation/appText";
import { Picture } from "#app/widgets/controls/Picture";
import { numberTexts } from "#app/widgets/inputs/numberTexts";
import { useChannelRemote } from "./useChannelRemote";
import "./InfraredAir.css";

const KEYS: RemoteKey[] = [
  { code: 4127, label: "开", picture: "key_power" },
  { code: 4128, label: "关", picture: "key_off" },
  { code: 4129, label: "除湿", picture: "icon_mode_wet" },
  { code: 4130, label: "换气", picture: "icon_mode_wind" },
];

const DEGREES = numberTexts(16, 30);

/**
 * Each temperature has its own code: `zero` plus the degrees. `chosen` applies to all air conditioners until the app
 * closes.
 */
const COLUMNS = [
  { label: "制冷", zero: 4081, chosen: "23" },
  { label: "制热", zero: 4096, chosen: "23" },
];

function Degrees({ column, ...use }: KeyHandlers & { column: (typeof COLUMNS)[number] }) {
  const { label, zero } = column;
  const [chosen, choose] = useState(column.chosen);
  const code = zero + Number(chosen);
  const press = useKeyHandlers({ of: { code, label }, ...use });
  const setDegrees = ([degrees = chosen]: string[]) => {
    column.chosen = degrees;
    choose(degrees);
  };
  return (
    <fieldset>
      <legend>{appText(label)}</legend>
      <WheelsWithButton
        columns={[{ label, items: DEGREES, unit: "℃" }]}
        selected={[chosen]}
        onTurn={setDegrees}
        press={{ ...press, className: use.isLearned?.(code) ? "btn" : "btn bare" }}
      />
    </fieldset>
  );
}

/** Requests temperature and humidity. The IR blaster sends the measured values as a report. */
function refresh(record: VdeviceRecord): void {
  const { gatewayKey, deviceKey } = commandTarget(record);
  const toastOf = (text: string) => () => toastShow(appText(text));
  toastShow(appText("正在刷新"));
  const requested = { temperature: 1, humidness: 1 };
  publishWithResult(gatewayKey, deviceKey, "read", requested, toastOf("发送成功"), toastOf("发送失败"));
}

/** Control view of an air conditioner behind a gateway's IR blaster, which also measures temperature and humidity. */
export function InfraredAir({ data }: ControlViewProps<VdeviceRecord>) {
  const { use, loadingOverlay } = useChannelRemote(data);
  const { temperature = 0, humidness = 0 } = stateOf(data).function;
  const whole = (value: unknown) => Math.trunc(Number(value));
  const refreshButton = (
    <button type="button" className="again" aria-label={appText("刷新")} onClick={() => refresh(data)}>
      <Picture name="common_refresh" />
    </button>
  );
  return (
    <div className="channelair">
      <StateRemote
        isOn
        small={[{ name: appText("湿度"), picture: "air_humidity", value: whole(humidness), unit: "%" }]}
        large={[{ name: appText("温度"), value: whole(temperature), unit: "℃" }]}
        end={refreshButton}
      >
        <div className="rounds">
          {KEYS.map((key) => (
            <PictureKey key={key.code} of={key} {...use} />
          ))}
        </div>
        <div className="degrees">
          {COLUMNS.map((column) => (
            <Degrees key={column.label} column={column} {...use} />
          ))}
        </div>
      </StateRemote>
      {loadingOverlay}
    </div>
  );
}
