import { recordsIn } from "#app/base/parseJson";
import type { Fields } from "#app/base/records";
import { sameId } from "#app/base/sameId";
import { LOAD_KINDS } from "#app/catalogue/loadKinds";
import { channels, lampChannels } from "./channels";
import type { Device } from "./Device";
import type { DeviceKind, DeviceKinds } from "./DeviceKind";
import { touchKeys } from "./touchKeys";
import { writtenValues } from "./writtenValues";

/** Sets full brightness if the lamp is switched on with brightness 0. */
function writeDimmer(device: Device, given: Fields): Fields {
  const changes = writtenValues(device, given);
  const { switch_ch1, diming } = { ...device.state.function, ...changes };
  return switch_ch1 && !Number(diming) ? { ...changes, diming: 100 } : changes;
}

/** Off means brightness 0 here. Switching on restores the previous brightness. */
function writeGradual(device: Device, given: Fields): Fields {
  const changes = writtenValues(device, given);
  for (const channel of [1, 2]) {
    const [power, target] = [`switch_ch${channel}`, `diming_target_ch${channel}`];
    if (device.state.function[target] > 0) device.memory[target] = device.state.function[target];
    if (target in changes) changes[power] = Number(changes[target]) > 0;
    else if (power in changes) changes[target] = changes[power] ? (device.memory[target] ?? 100) : 0;
  }
  return changes;
}

/** Sets the channels in the command, and reports all channels. */
export function writeChannels(device: Device, given: Fields): Fields {
  const entries = recordsIn(given["channel_collection"]);
  const next = device.state.function["channel_collection"].map((current: { channel: number; switch: boolean }) => {
    const reverse = `switch_ch${current.channel}_reverse`;
    if (entries.some((entry) => reverse in entry)) return { ...current, switch: !current.switch };
    const entry = entries.find(({ channel }) => sameId(channel, current.channel));
    return entry ? { ...current, switch: entry["switch"] === true } : current;
  });
  return { channel_collection: next };
}

const switchFieldCommand = (isOn: boolean, channel: number) => ({ [`switch_ch${channel}`]: isOn });
export const switchChannelCommand = (isOn: boolean, channel: number) => ({
  channel_collection: [{ channel, switch: isOn }],
});
const dimmerCommand = (isOn: boolean, channel: number) => ({ [`diming_target_ch${channel}`]: isOn ? 100 : 0 });

/** A switch with one channel is a lamp itself. With several channels, each is a virtual device. */
export function switchWithChannels(typeName: string, count: number): DeviceKind {
  const states = Array.from({ length: count }, (_, key) => [`switch_ch${key + 1}`, false]);
  const isMaster = count > 1;
  return {
    typeName,
    function: Object.fromEntries(states),
    onOffCommand: switchFieldCommand,
    ...(isMaster && { channels: lampChannels(count) }),
  };
}

/** Lamps, and switches for lamps, by type name. */
export const lamps = {
  switchControl: {
    ...switchWithChannels("开关执行器", 1),
    variants: LOAD_KINDS.map(({ label }, index) => ({ name: label, state: { rollingCurtain: index + 1 } })),
  },
  doubleWaySwitchControl: switchWithChannels("两路开关执行器", 2),
  fourWaySwitch: {
    ...switchWithChannels("四路开关执行器", 4),
    channels: channels(
      ["开关", "V_TYPE_SWITCH"],
      ["插座", "V_TYPE_SOCKET"],
      ["地暖", "V_TYPE_FLOORHEATING"],
      ["排气扇", "V_TYPE_EXHAUSTFAN"],
    ),
  },
  fourWaySwitchCt: {
    typeName: "四路开关执行器CT",
    function: { channel_collection: [1, 2, 3, 4].map((channel) => ({ channel, switch: false })) },
    channels: lampChannels(4, "V_TYPE_FOUR_WAY_CT_SWITCH_LAMP"),
    write: writeChannels,
    onOffCommand: switchChannelCommand,
  },
  fourWaySwitchSmall: switchWithChannels("小四路开关执行器", 4),
  onePressKeySingleFireWire: switchWithChannels("单火一键开关", 1),
  twoPressKeySingleFireWire: switchWithChannels("单火两键开关", 2),
  threePressKeySingleFireWire: switchWithChannels("单火三键开关", 3),
  oneTouchSwitchLampControl: { ...switchWithChannels("一键触摸开关", 1), ...touchKeys },
  twoTouchSwitchLampControl: { ...switchWithChannels("两键触摸开关", 2), ...touchKeys },
  threeTouchSwitchLampControl: { ...switchWithChannels("三键触摸开关", 3), ...touchKeys },
  oneTouchSwitchSagacityLampControl: { ...switchWithChannels("一键智慧触摸开关", 1), ...touchKeys },
  twoTouchSwitchSagacityLampControl: { ...switchWithChannels("两键智慧触摸开关", 2), ...touchKeys },
  threeTouchSwitchSagacityLampControl: { ...switchWithChannels("三键智慧触摸开关", 3), ...touchKeys },
  oneTouchSwitch5AControl: switchWithChannels("一键5A开关", 1),
  twoTouchSwitch5AControl: switchWithChannels("两键5A开关", 2),
  dimingLamp: {
    typeName: "调光执行器",
    function: { switch_ch1: false, diming: 50 },
    write: writeDimmer,
    onOffCommand: switchFieldCommand,
  },
  colorLamp: {
    typeName: "调色执行器",
    function: { switch_ch1: false, diming: 50, color: "643c14" },
    write: writeDimmer,
    onOffCommand: switchFieldCommand,
  },
  gradualDimmingLamp: {
    typeName: "渐变调光执行器",
    function: { switch_ch1: true, diming_target_ch1: 60, switch_ch2: false, diming_target_ch2: 0 },
    configuration: { diming_delay_time_ch1: 5, diming_delay_time_ch2: 5 },
    channels: lampChannels(2, "V_TYPE_GRADUAL_LAMP"),
    write: writeGradual,
    onOffCommand: dimmerCommand,
  },
  sub1gTranslate: { typeName: "Sub-1G转换器", function: {} },
} satisfies DeviceKinds;
