import type { DeviceRecord } from "#app/base/records";
import type { ControlViewProps } from "#app/navigation/screenRegistries";
import { type AlarmKind, AlarmPage } from "./AlarmPage";

const pageOf = (kind: AlarmKind) => (props: ControlViewProps<DeviceRecord>) => <AlarmPage kind={kind} {...props} />;

export const SmokeAlarmControlPage = pageOf({
  alarm: "trig",
  troubles: [["设备异常", "smoke_abnormal", "trig", "fault", "anti_tamper", "low_battery"]],
  isVague: true,
  normalIcon: "smoke_normal",
});

export const WaterAlarmControlPage = pageOf({
  alarm: "water_logging",
  troubles: [
    ["水浸报警", "water_alarm", "water_logging"],
    ["电量过低", "low_battery", "low_battery"],
  ],
  normalIcon: "smoke_normal",
  voltage: ["voltage", "battary"],
});

export const SOSAlarmControlPage = pageOf({
  alarm: "sos",
  troubles: [
    ["紧急告警", "sos_true", "sos"],
    ["电量过低", "low_battery", "low_battery"],
  ],
  normalIcon: "sos_false",
  voltage: ["voltage"],
});
