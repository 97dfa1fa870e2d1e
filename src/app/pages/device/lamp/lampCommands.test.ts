import { expect, test } from "vitest";
import type { DeviceRecord, Fields, Id, VdeviceRecord } from "../../../base/records";
import { _getSwitchState, switchCommand } from "../../../catalogue/switchState";
import { dimCommand, dimmingOf, lampCommand } from "./dimming";
import { LampColor } from "./LampColor";

const device = (state: Fields, more: Partial<DeviceRecord> = {}): DeviceRecord => ({
  deviceKey: "lamp",
  stateInfo: JSON.stringify({ function: state }),
  ...more,
});
const channel = (number: Id, state: Fields, more: Partial<DeviceRecord> = {}): VdeviceRecord => ({
  vdeviceId: 1,
  masterDeviceKey: "lamp",
  channel: number,
  deviceInfo: device(state, more),
});

const ct = { deviceType: "fourWaySwitchCt", typecode: "32011050005" };
const ways = { channel_collection: [{ channel: 2, switch: true }] };

test.each([
  ["a device", device({ switch_ch1: true }), true, { switch_ch1: false }],
  ["a device without a state", device({}), undefined, { switch_ch1: false }],
  ["a channel", channel("2", { switch_ch1: false, switch_ch2: true }), true, { switch_ch2: false }],
  ["a listed channel", channel("2", ways, ct), true, { channel_collection: [{ channel: 2, switch: false }] }],
  ["an unlisted one", channel(3, ways, ct), undefined, { channel_collection: [{ channel: 3, switch: false }] }],
  [
    "a listed channel from the phone's cache",
    channel(2, ways, { ...ct, typecode: undefined, sn: "32011050005123" }),
    true,
    { channel_collection: [{ channel: 2, switch: false }] },
  ],
])("the switch of %s", (_, record, isOn, off) => {
  expect(_getSwitchState(record)).toBe(isOn);
  expect(switchCommand(record, false)).toEqual(off);
});

const master = { switch_ch1: true, diming_target_ch1: 0, diming_target_ch2: 60 };

test.each([
  [
    device({ switch_ch1: true, diming: 35 }),
    35,
    true,
    { switch_ch1: true, diming: 35 },
    { switch_ch1: false, diming: 35 },
  ],
  [device({ diming: "" }), 0, false, { switch_ch1: true, diming: 100 }, { switch_ch1: false, diming: 0 }],
  [channel(1, master), 0, false, { switch_ch1: true }, { switch_ch1: false }],
  [channel("2", master), 60, true, { switch_ch2: true }, { switch_ch2: false }],
])("the buttons of dimmed lamp %#", (record, dimming, isOn, on, off) => {
  expect(dimmingOf(record)).toEqual({ dimming, isOn });
  expect([lampCommand(record, true), lampCommand(record, false)]).toEqual([on, off]);
});

test("the slider of a dimmed lamp", () => {
  const lamp = device({});
  expect([0, 1].map((percent) => dimCommand(lamp, percent))).toEqual([
    { switch_ch1: false, diming: 0 },
    { switch_ch1: true, diming: 1 },
  ]);
  const channels = [1, "2", 3].map((number) => dimCommand(channel(number, master), 29));
  expect(channels).toEqual([{ diming_target_ch1: 29 }, { diming_target_ch2: 29 }, undefined]);
});

test("colours between lamp and picker", () => {
  const color = new LampColor();
  expect(["643200", "12FFDD", "", undefined, "none"].map((text) => color.toPicker(text))).toEqual([
    "ff7f00",
    "2dffff",
    "12FFDD",
    "12FFDD",
    "12FFDD",
  ]);
  expect([color.toLamp(""), color.toLamp("FF8000")]).toEqual(["076464", "643200"]);
  expect([color.toPicker("643200"), color.toPicker("643201")]).toEqual(["FF8000", "ff7f02"]);
});
