import { expect, test, vi } from "vitest";
import type { DeviceRecord, Fields, Id, VdeviceRecord } from "#app/base/records";
import { stateOf } from "#app/model/stateInfo";
import { addAttachInfo } from "./attachDevice";
import { addVdeviceAttachInfo } from "./attachVdevice";
import { brightnessOf, dimCommand, lampCommand } from "./dimming";
import { _getSwitchState, switchCommand } from "./switchState";

const publish = vi.hoisted(() => vi.fn());
vi.mock(import("#app/communication/command/Mqtt"), () => ({ publishWithResult: publish }));

const SN = {
  actuator: "31711010001",
  alarm: "32011010009",
  twoWay: "31711010101",
  listed: "32011050005",
  small: "32011050011",
  lamp: "32011020001",
  color: "32011030001",
  gradual: "32011020004",
};

function device(kind: keyof typeof SN, state: Fields = {}): DeviceRecord {
  const record = { deviceKey: "lamp", sn: SN[kind], stateInfo: JSON.stringify({ function: state }) };
  addAttachInfo(record);
  return record;
}
function channel(number: Id, type: number, master: DeviceRecord): VdeviceRecord {
  const record = { vdeviceId: 1, masterDeviceKey: "lamp", channel: number, type, deviceInfo: master };
  addVdeviceAttachInfo(record);
  return record;
}

const way = (number: number, isOn: boolean) => ({ channel_collection: [{ channel: number, switch: isOn }] });
const [LAMP, LISTED_LAMP, LISTED_SOCKET] = [1, 32, 45];

test.each<[string, DeviceRecord | VdeviceRecord, isOn: boolean, off: Fields]>([
  ["a device", device("actuator", { switch_ch1: true }), true, { switch_ch1: false }],
  ["an alarm that hasn't reported", device("alarm"), false, { switch_ch1: false }],
  ["a channel", channel("2", LAMP, device("twoWay", { switch_ch1: false })), true, { switch_ch2: false }],
  ["a listed channel", channel(2, LISTED_LAMP, device("listed", way(2, true))), true, way(2, false)],
  ["a channel missing in the list", channel(3, LISTED_LAMP, device("listed", way(2, true))), false, way(3, false)],
  ["a plain channel of a master with a list", channel(2, LAMP, device("listed", way(2, true))), true, way(2, false)],
  // Such channels exist in real homes, with the list from their master's initial state.
  [
    "a listed channel of a master without a list",
    channel(2, LISTED_SOCKET, device("small", { ...way(2, true), switch_ch2: false })),
    false,
    { switch_ch2: false },
  ],
  [
    "a small master's channel that is reported in a list",
    channel(2, LAMP, device("small", way(2, true))),
    true,
    way(2, false),
  ],
])("reads and switches %s", (_, record, isOn, off) => {
  expect(_getSwitchState(record)).toBe(isOn);
  expect(switchCommand(record, false)).toEqual(off);
  // The card sends the same command with additional fields.
  record.attachInfo!.speech.onOff!(record, false, vi.fn(), vi.fn());
  expect(publish.mock.lastCall![3]).toMatchObject(off);
});

const master = device("gradual", { switch_ch1: true, diming_target_ch1: 0, diming_target_ch2: 60 });

test.each<[DeviceRecord | VdeviceRecord, brightness: number, isOn: boolean, on: Fields, off: Fields]>([
  [
    device("lamp", { switch_ch1: true, diming: 35 }),
    35,
    true,
    { switch_ch1: true, diming: 35 },
    { switch_ch1: false, diming: 35 },
  ],
  [device("lamp", { diming: "" }), 0, false, { switch_ch1: true, diming: 100 }, { switch_ch1: false, diming: 0 }],
  [
    device("color", { diming: 0, color: "643200" }),
    0,
    false,
    { switch_ch1: true, diming: 100, color: "643200" },
    { switch_ch1: false, diming: 0, color: "643200" },
  ],
  [channel(1, 40, master), 0, false, { switch_ch1: true }, { switch_ch1: false }],
  [channel("2", 40, master), 60, true, { switch_ch2: true }, { switch_ch2: false }],
])("returns brightness, on command and off command of dimmable lamp %#", (record, brightness, isOn, on, off) => {
  expect([brightnessOf(record), _getSwitchState(record)]).toEqual([brightness, isOn]);
  expect([lampCommand(record, true), lampCommand(record, false)]).toEqual([on, off]);
});

test("returns the command of the brightness slider", () => {
  const lamp = device("lamp");
  expect([0, 1].map((percent) => dimCommand(lamp, percent))).toEqual([
    { switch_ch1: false, diming: 0 },
    { switch_ch1: true, diming: 1 },
  ]);
  const channels = [1, "2", 3].map((number) => dimCommand(channel(number, 40, master), 29));
  expect(channels).toEqual([{ diming_target_ch1: 29 }, { diming_target_ch2: 29 }, undefined]);
  expect(stateOf(lamp).function).toEqual({ switch_ch1: false, diming: 50 });
});
