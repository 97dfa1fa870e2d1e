import type { AttachInfo } from "#app/base/attachInfo";
import type { Fields } from "#app/base/records";
import { appText } from "#app/translation/appText";
import { sirenAction } from "../actions";
import { zoneAlarm, zoneSensor } from "../defence";
import { type DeviceKindDescription, describe, type ReportedState } from "../describe";
import { describeSingleSwitch } from "./switches";

/** Text on a card if a field is truthy, or if it has one of these values. */
type Notice<State> = readonly [text: string, field: keyof State, ...words: string[]];

const applies = <State extends Fields>(state: State, [, field, ...words]: Notice<State>): boolean =>
  words.length ? words.includes(String(state[field])) : Boolean(state[field]);

/**
 * A Wi-Fi alarm, which is active if one of `dangers` applies. The card has space for one notice and shows the first
 * that applies, so list the worst first.
 */
const wifiAlarm = <State extends Fields>(
  own: DeviceKindDescription<State>,
  dangers: Notice<State>[],
  ...others: Notice<State>[]
): AttachInfo<State> => {
  const notices = [...dangers, ...others];
  return describe<State>({
    group: "security",
    isShowHomePage: true,
    isCanDelayReport: true,
    switchStateString: (state) => appText(notices.find((notice) => applies(state, notice))?.[0] ?? "在线"),
    iconOverride: (state) => (dangers.some((notice) => applies(state, notice)) ? "alarm" : undefined),
    ...own,
  });
};

export const smokeAlarmObj = wifiAlarm<ReportedState<"trig" | "fault" | "anti_tamper" | "low_battery">>(
  {
    picture: "smoke_lot",
    component: "SmokeAlarmControlPage",
    configComponent: "SmokeConfigView",
    wakesToReport: true,
    defence: zoneSensor({ trig: true }, "烟雾告警"),
  },
  [["烟雾告警", "trig"]],
  ["有故障", "fault"],
  ["防拆告警", "anti_tamper"],
  ["低电通知", "low_battery"],
);

export const gasAlarmObj = wifiAlarm<ReportedState<"alarm" | "alarm_state" | "sen_status">>(
  {
    picture: "gas_heiman",
    component: "GasAlarmControlPage",
    configComponent: "GasConfigView",
    defence: zoneSensor({ alarm_state: 1 }, "燃气报警"),
  },
  [
    ["重度泄漏", "alarm", "critical", "2"],
    ["轻度泄漏", "alarm", "mild", "1"],
  ],
  ["异常", "sen_status", "err"],
  ["初始化", "sen_status", "init"],
);

export const waterAlarmObj = wifiAlarm<ReportedState<"water_logging" | "low_battery">>(
  {
    picture: "water_sh_w1",
    component: "WaterAlarmControlPage",
    configComponent: "WaterConfigView",
    wakesToReport: true,
    defence: zoneSensor({ water_logging: true }, "水浸报警"),
  },
  [["水浸告警", "water_logging"]],
  ["低电通知", "low_battery"],
);

export const sosAlarmObj = wifiAlarm<ReportedState<"sos" | "low_battery">>(
  {
    picture: "sos",
    component: "SOSAlarmControlPage",
    configComponent: "SOSAlarmConfigView",
    wakesToReport: true,
    defence: zoneSensor({ sos: true }, "紧急按钮告警"),
  },
  [["紧急告警", "sos"]],
  ["低电通知", "low_battery"],
);

/** A siren, switched like a lamp. */
export const alarmObj = describeSingleSwitch<ReportedState<"switch_ch1">>({
  picture: "d_online_alarm",
  iconStateOn: "d_online_alarm",
  iconStateOff: "d_online_alarm",
  group: "security",
  functions: {},
  switchStateString: (state) => appText(state.switch_ch1 ? "报警" : "解除报警"),
  iconOverride: (state) => (state.switch_ch1 ? "alarm" : undefined),
  scene: sirenAction("switch_ch1"),
  defence: zoneAlarm({ switch_ch1: true }),
  multifunctionPanel: undefined,
});

export const magneticDoorObj = describe({
  picture: "d_online_magnetic_door",
  iconOffline: "d_offline_magnetic_door",
  group: "security",
});

export const alarmKinds = {
  smoke: smokeAlarmObj,
  gas: gasAlarmObj,
  water: waterAlarmObj,
  sosButton: sosAlarmObj,
  alarm: alarmObj,
  magneticdoor: magneticDoorObj,
};
