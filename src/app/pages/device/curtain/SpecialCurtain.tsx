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
const MIN_TIME = 500;
const MAX_TIME = 18000;

const DIRECTIONS = [
  { field: "curtain_up_total_time", operation: "on", label: "上行时间", error: "请设置正确的上行时间" },
  { field: "curtain_down_total_time", operation: "off", label: "下行时间", error: "请设置正确的下行时间" },
] as const;

type Direction = (typeof DIRECTIONS)[number];
type Times = Record<Direction["field"], number>;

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
  const [measured, setMeasured] = useState<Direction>();
  const startTime = useRef(0);
  const isPending = useRef(false);

  const changed = useDeviceConfigSave({
    title: appText("正在保存"),
    check() {
      const wrong = DIRECTIONS.find(({ field }) => times[field] < MIN_TIME || times[field] > MAX_TIME);
      return wrong && appText(wrong.error);
    },
    run: (ok, fail) => publishToConfigWithResult(gatewayDeviceKey, deviceKey, "write", times, ok, fail),
  });

  const press = (direction: Direction, done: () => void) => {
    // A second command while one is pending would restart the measurement while the motor runs.
    if (isPending.current) return done();
    isPending.current = true;
    const isEnd = direction === measured;
    const end = () => {
      isPending.current = false;
      done();
    };
    const onReply = () => {
      end();
      // Measured from reply to reply, because that is when the motor starts and stops.
      const now = performance.now();
      const time = isEnd ? Math.floor((now - startTime.current) / 10) : 0;
      startTime.current = now;
      if (isEnd) changed();
      setTimes((others) => ({ ...others, [direction.field]: time }));
      setMeasured(isEnd ? undefined : direction);
    };
    const onError = () => {
      end();
      toastShow(appText("失败").trim());
    };
    const command = operationCommand(oneMotor, isEnd ? "stop" : direction.operation);
    publishWithResult(gatewayDeviceKey, deviceKey, "write", command, onReply, onError);
  };

  return (
    <div className="rows traveltimes">
      {DIRECTIONS.map((direction) => (
        <div className="row" key={direction.field}>
          <span className="one">
            {appText(direction.label)}
            <small>{`${times[direction.field]} ${appText("/单位:10ms")}`}</small>
          </span>
          <CommandButton
            record={deviceData}
            id={direction.field}
            label={appText(direction === measured ? " 停 止 " : " 开 始 ")}
            isHighlighted={direction === measured}
            send={(done) => press(direction, done)}
          />
        </div>
      ))}
    </div>
  );
}
