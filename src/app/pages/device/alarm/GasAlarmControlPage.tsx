import { useState } from "react";
import type { DeviceRecord } from "#app/base/records";
import { commandTarget } from "#app/catalogue/DataConvertCenter";
import { publish } from "#app/communication/command/Mqtt";
import { palette } from "#app/look/palette";
import { stateOf } from "#app/model/stateInfo";
import type { ControlViewProps } from "#app/navigation/screenRegistries";
import { appText } from "#app/translation/appText";
import { Pager } from "#app/widgets/frames/Pager";
import { useOnMount } from "#app/widgets/hooks/useOnMount";
import { AlarmLogRow } from "./AlarmLogRow";
import { AlarmStatus } from "./AlarmStatus";
import { GasGauge, type GaugeColors } from "./GasGauge";
import { ValveArm } from "./ValveArm";
import "./alarm.css";

const GREEN: GaugeColors = ["#71BD1F", "#53910F", "#4A7715", "#fff"];
const AMBER: GaugeColors = ["#EDAB02", "#F6C962", "#F5D7A5", palette.text];
const RED: GaugeColors = ["#F68383", "#DF5C5C", "#8F2222", "#fff"];

const LEVELS = [
  { words: ["no", "0"], title: "无泄漏", colours: GREEN, isBad: false },
  { words: ["mild", "1"], title: "轻度泄漏", colours: AMBER, isBad: true },
  { words: ["critical", "2"], title: "重度泄漏", colours: RED, isBad: true },
];
/** Must not be mistaken for "no leak". */
const UNKNOWN_LEVEL = { title: "设备异常", colours: RED, isBad: true };

const STARTING = { title: "设备初始化", refusal: "设备初始化中，请稍候", isBad: false };
const BROKEN = { title: "设备异常", refusal: "设备存在异常", isBad: true };

/** Returns why the sensor can't measure, `undefined` if it can. */
function troubleOf(status: unknown) {
  if (status === "ok") return undefined;
  return status === "init" ? STARTING : BROKEN;
}

/** Control view of a gas alarm: one page for the gas sensor, one for the arm at the valve. */
export function GasAlarmControlPage({ data, ...host }: ControlViewProps<DeviceRecord>) {
  const [at, setAt] = useState(0);
  const state = stateOf(data).function;
  const [density, sen_status] = [state["density"] ?? "0", state["sen_status"] ?? "ok"];
  const [robot_status, alarm] = [state["robot_status"] ?? "offline", state["alarm"] ?? "no"];
  const level = LEVELS.find(({ words }) => words.includes(String(alarm))) ?? UNKNOWN_LEVEL;
  const trouble = troubleOf(sen_status);
  const { title, isBad } = level.isBad ? level : (trouble ?? level);

  useOnMount(() => {
    const { gatewayKey, deviceKey } = commandTarget(data);
    publish(gatewayKey, deviceKey, "read", { action: "function" });
  });

  return (
    <div className="condition">
      <Pager at={at} onTurn={setAt}>
        <AlarmStatus record={data} title={appText(title)} isBad={isBad}>
          <GasGauge
            record={data}
            density={String(density)}
            colours={sen_status === "err" ? RED : level.colours}
            ring={level.colours[2]}
            isAlarm={level.isBad}
            selfTestError={trouble?.refusal}
            isHidden={at !== 0}
          />
        </AlarmStatus>
        <ValveArm record={data} status={String(robot_status)} leak={level.isBad ? appText(level.title) : undefined} />
      </Pager>
      <div className="rows">
        <AlarmLogRow data={data} {...host} />
      </div>
    </div>
  );
}
