import type { DeviceRecord } from "#app/base/records";
import { callHook } from "#app/catalogue/DataConvertCenter";
import { stateOf } from "#app/model/stateInfo";
import type { ControlViewProps } from "#app/navigation/screenRegistries";
import { appText } from "#app/translation/appText";
import { Picture } from "#app/widgets/controls/Picture";
import { StatePicture } from "#app/widgets/controls/StatePicture";
import { AlarmLogRow } from "./AlarmLogRow";
import { AlarmStatus } from "./AlarmStatus";
import "./alarm.css";

export interface AlarmKind {
  /** Field that is set while the device sounds the alarm. */
  alarm: string;
  /**
   * Possible problems: title, icon, and the fields that report it. The first problem with a field that is set is shown.
   */
  troubles: readonly [title: string, picture: string, ...fields: string[]][];
  /** Icon while there is no problem. */
  normalIcon: string;
  /** The title is too general, so the text of the device's card is shown below it. */
  isVague?: boolean;
  /** Fields with the battery's voltage (mV), if it reports one. */
  voltage?: readonly string[];
}

const SIGNALS = [
  { above: -60, picture: "wifi_high", word: "高" },
  { above: -85, picture: "wifi_middle", word: "中" },
  { above: Number.NEGATIVE_INFINITY, picture: "wifi_low", word: "低" },
];

/** Signal strength of the home's Wi-Fi at the alarm. Shown as medium if it is unknown. */
function Signal({ rssi }: { rssi: unknown }) {
  const strength = Number(rssi) || -60;
  const { picture, word } = SIGNALS.find(({ above }) => strength > above)!;
  return (
    <span role="img" aria-label={`${appText("信号强度")} ${appText(word)}`}>
      <Picture name={picture} />
    </span>
  );
}

/** Shows whether one part of the alarm is in order. */
const StateRow = ({ name, value, isBad }: { name: string; value?: string; isBad: boolean }) => (
  <div className="row">
    <span className="one">{name}</span>
    <b className={isBad ? "bad" : ""}>
      {value && <span>{value}</span>}
      {appText(isBad ? "异常" : "正常")}
    </b>
  </div>
);

/** Control view of an alarm on the home's Wi-Fi, with its last reported state. */
export function AlarmPage({ kind, data, ...host }: ControlViewProps<DeviceRecord> & { kind: AlarmKind }) {
  const { function: state } = stateOf(data);
  const { alarm, troubles, normalIcon, isVague, voltage } = kind;
  const trouble = troubles.find(([, , ...fields]) => fields.some((field) => state[field]));
  const [title, picture] = trouble ?? ["设备正常", normalIcon];
  const millivolts = voltage?.map((field) => Number(state[field])).find(Boolean) ?? 0;
  return (
    <div className="condition">
      <AlarmStatus
        record={data}
        title={appText(title)}
        isBad={trouble !== undefined}
        beside={<Signal rssi={state["rssi"]} />}
        below={trouble && isVague && <p className="bad">{callHook(data, "switchStateString")}</p>}
      >
        <StatePicture record={data} name={picture} />
      </AlarmStatus>
      <div className="rows">
        <StateRow name={appText("告警状态")} isBad={Boolean(state[alarm])} />
        <StateRow
          name={appText("电量状态")}
          value={voltage && `${millivolts / 1000}V`}
          isBad={Boolean(state["low_battery"])}
        />
        <AlarmLogRow data={data} {...host} />
      </div>
    </div>
  );
}
