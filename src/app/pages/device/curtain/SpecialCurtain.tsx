import { useRef, useState } from "react";
import type { DeviceRecord } from "#app/base/records";
import { toastShow } from "#app/base/toast";
import { oneMotor, operationCommand } from "#app/catalogue/curtainMotors";
import { publishToConfigWithResult, publishWithResult } from "#app/communication/command/Mqtt";
import { stateOf } from "#app/model/stateInfo";
import type { SettingsViewProps } from "#app/navigation/screenRegistries";
import { appText } from "#app/translation/appText";
import { CommandButton } from "#app/widgets/controls/CommandButton";
import { useDeviceConfigSave } from "#app/widgets/hooks/useDeviceConfigSave";
import "./curtain.css";

/** In units of 10 ms, as the motor stores them. */
const SHORTEST = 500;
const LONGEST = 18000;

const WAYS = [
  { field: "curtain_up_total_time", operation: "on", label: "上行时间", fault: "请设置正确的上行时间" },
  { field: "curtain_down_total_time", operation: "off", label: "下行时间", fault: "请设置正确的下行时间" },
] as const;

type Way = (typeof WAYS)[number];
type Times = Record<Way["field"], number>;

/** Settings that measure how long a curtain motor takes in each direction: without these times it can't be moved. */
export function SpecialCurtain({ deviceData }: SettingsViewProps & { deviceData: DeviceRecord }) {
  const { deviceKey, gatewayDeviceKey = "" } = deviceData;
  const [times, setTimes] = useState<Times>(() => {
    const { curtain_up_total_time, curtain_down_total_time } = stateOf(deviceData).configuration;
    return {
      curtain_up_total_time: Number(curtain_up_total_time) || 0,
      curtain_down_total_time: Number(curtain_down_total_time) || 0,
    };
  });
  const [measured, setMeasured] = useState<Way>();
  const begun = useRef(0);
  const isAsking = useRef(false);

  const changed = useDeviceConfigSave({
    title: appText("正在保存"),
    check() {
      const wrong = WAYS.find(({ field }) => times[field] < SHORTEST || times[field] > LONGEST);
      return wrong && appText(wrong.fault);
    },
    run: (ok, fail) => publishToConfigWithResult(gatewayDeviceKey, deviceKey, "write", times, ok, fail),
  });

  const press = (way: Way, done: () => void) => {
    // A second command while one is pending would restart the measurement while the motor runs.
    if (isAsking.current) return done();
    isAsking.current = true;
    const isEnd = way === measured;
    const end = () => {
      isAsking.current = false;
      done();
    };
    const answered = () => {
      end();
      // Measured from reply to reply, because that is when the motor starts and stops.
      const now = performance.now();
      const time = isEnd ? Math.floor((now - begun.current) / 10) : 0;
      begun.current = now;
      if (isEnd) changed();
      setTimes((others) => ({ ...others, [way.field]: time }));
      setMeasured(isEnd ? undefined : way);
    };
    const failed = () => {
      end();
      toastShow(appText("失败").trim());
    };
    const command = operationCommand(oneMotor, isEnd ? "stop" : way.operation);
    publishWithResult(gatewayDeviceKey, deviceKey, "write", command, answered, failed);
  };

  return (
    <div className="rows traveltimes">
      {WAYS.map((way) => (
        <div className="row" key={way.field}>
          <span className="one">
            {appText(way.label)}
            <small>{`${times[way.field]} ${appText("/单位:10ms")}`}</small>
          </span>
          <CommandButton
            record={deviceData}
            id={way.field}
            label={appText(way === measured ? " 停 止 " : " 开 始 ")}
            lit={way === measured}
            send={(done) => press(way, done)}
          />
        </div>
      ))}
    </div>
  );
}
