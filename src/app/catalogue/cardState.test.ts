import { afterEach, expect, test, vi } from "vitest";
import type { AttachInfo } from "#app/base/attachInfo";
import { flags } from "#app/base/flags";
import type { DeviceRecord, HomeRecord, MeterRecord, VdeviceRecord } from "#app/base/records";
import { AppData } from "#app/model/AppData";
import { session } from "#app/model/session";
import {
  addAttachInfo,
  addVdeviceAttachInfo,
  cardContent,
  getDeviceOfflineText,
  getOpenDeviceNumber,
  getOpenDevices,
  getsActualStrLength,
  getVirtualImage,
  NO_SWITCH_STATE,
  requireDeviceOnOffState,
  requireDeviceOnOffStateImage,
  requireDeviceonNum,
  requireDeviceStateImage,
  returnString,
  returnStringAir,
  returnStringSpeed,
  returnStringSpeedAir,
  setCardState,
  setCardStates,
  stateKeyOf,
} from "./DataConvertCenter";
import { describe } from "./describe";
import { alarmObj, gasAlarmObj, smokeAlarmObj, sosAlarmObj, waterAlarmObj } from "./kinds/alarms";
import { vLampObj } from "./kinds/channels";
import { pushWinObj } from "./kinds/curtains";
import { multifunctionalGatewayObj } from "./kinds/gateways";
import { vTVObj } from "./kinds/remotes";

vi.mock(import("#app/communication/command/Mqtt"), () => ({ publishWithResult: vi.fn() }));

afterEach(() => {
  delete flags.__login__;
  for (const map of [AppData.deviceMap, AppData.vDeviceMap, AppData.gatewayMap, AppData.meterMap]) map.clear();
});

function lamp(deviceKey: string, isOn: boolean, own?: Partial<DeviceRecord>): DeviceRecord {
  const stateInfo = JSON.stringify({ function: { switch_ch1: isOn, diming: 40 } });
  const device = { deviceKey, sn: "32011020001", stateInfo, ...own };
  addAttachInfo(device);
  return device;
}

test("after a gateway login a device that the cloud reported as offline shows its state", () => {
  const device = lamp("D", true, { offlineState: true });
  expect([requireDeviceOnOffState(device), setCardState(device), requireDeviceonNum(device)]).toEqual([
    false,
    undefined,
    false,
  ]);
  flags.__login__ = false;
  expect([requireDeviceOnOffState(device), setCardState(device), requireDeviceonNum(device)]).toEqual([
    true,
    "开|亮度40%",
    true,
  ]);
  expect([cardContent(device).isOffLine, device.offlineState], "the record is unchanged").toEqual([false, true]);
});

test("after a gateway login, states are stale until their device reports. Remotes have no state", () => {
  const device = lamp("D", true);
  AppData.deviceMap.set("D", device);
  const channel = (attachInfo: AttachInfo) =>
    ({ vdeviceId: 1, masterDeviceKey: "D", type: 1, deviceInfo: device, attachInfo }) as VdeviceRecord;
  const records = [device, channel(vLampObj), channel(vTVObj)];
  const areStale = () => records.map((record) => cardContent(record).isStale);
  expect(areStale()).toEqual([false, false, false]);
  flags.__login__ = false;
  expect(areStale()).toEqual([true, true, false]);
  session.knownDevices = ["D"];
  expect(areStale()).toEqual([false, false, false]);
  session.knownDevices = [];
});

test("gateways and indoor stations show their own `offline`, all other devices `offlineState`", () => {
  const shown = (boundAs?: AttachInfo["boundAs"]) => {
    const attachInfo = describe({ iconOnline: "there", iconOffline: "gone", boundAs });
    return requireDeviceStateImage({ deviceKey: "D", attachInfo, offline: true, offlineState: false });
  };
  expect([shown("gateway"), shown("indoorStation"), shown()]).toEqual(["gone", "gone", "there"]);
  expect(requireDeviceStateImage({ deviceKey: "D" })).toBe("unknown_device");
});

test("a device without a known on/off value has a truthy state, but isn't listed as open", () => {
  const silent: DeviceRecord = {
    deviceKey: "D",
    attachInfo: describe({ isCountDevice: true, onOffState: () => null }),
  };
  const stateless: DeviceRecord = { deviceKey: "E", attachInfo: describe({ isCountDevice: true }) };
  const uncounted: DeviceRecord = { deviceKey: "F", attachInfo: describe({ onOffState: () => true }) };
  const all = [silent, stateless, uncounted];
  expect(all.map(requireDeviceOnOffState)).toEqual([NO_SWITCH_STATE, NO_SWITCH_STATE, true]);
  expect(all.map(requireDeviceonNum)).toEqual([NO_SWITCH_STATE, false, false]);
  for (const device of all) AppData.deviceMap.set(device.deviceKey, device);
  expect(getOpenDevices()).toEqual([{ type: "device", keyword: "F" }]);
});

test("lists open devices first, then open channels with their master's key", () => {
  const master = lamp("M", true, {
    sn: "32011010101",
    stateInfo: '{"function":{"switch_ch1":false,"switch_ch2":true}}',
  });
  for (const channel of [1, 2]) {
    const vdevice = { vdeviceId: channel, masterDeviceKey: "M", type: 1, channel, outdoorAddr: 1, deviceInfo: master };
    addVdeviceAttachInfo(vdevice);
    AppData.vDeviceMap.set(String(channel), vdevice);
  }
  for (const device of [master, lamp("A", true), lamp("B", false), lamp("C", true, { offlineState: true })]) {
    AppData.deviceMap.set(device.deviceKey, device);
  }
  expect(getOpenDevices()).toEqual([
    { type: "device", keyword: "A" },
    { type: "vDevice", keyword: "M", channel: 2 },
  ]);
  expect(getOpenDeviceNumber()).toBe(2);
});

test("a rail-mounted meter has the on/off state of its last reading, even if it is offline", () => {
  const device: DeviceRecord = { deviceKey: "D", deviceType: "guidewayAmmeter", offlineState: true };
  const meter: MeterRecord = { deviceKey: "D", meterNo: "7", type: 0, meterValue: '{"function":{"switch_ch1":true}}' };
  AppData.meterMap.set("D", meter);
  expect(requireDeviceOnOffState(device)).toBe(true);
  meter.meterValue = '{"function":{"switch_ch1":false}}';
  expect(requireDeviceOnOffState(device)).toBe(false);
  meter.meterValue = "{";
  expect(requireDeviceOnOffState({ ...device, offlineState: false })).toBe(NO_SWITCH_STATE);
});

const OPERATION = "curtain_ch1_operation";

test.each([
  ["smoke", smokeAlarmObj, { trig: true }, "alarm", "alarm"],
  ["a weak battery", smokeAlarmObj, { low_battery: true }, "plain", "offline"],
  ["a little gas", gasAlarmObj, { alarm: "mild" }, "alarm", "alarm"],
  ["gas, by number", gasAlarmObj, { alarm: 2 }, "alarm", "alarm"],
  ["no gas", gasAlarmObj, { alarm: "no" }, "plain", "offline"],
  ["water", waterAlarmObj, { water_logging: true }, "alarm", "alarm"],
  ["a call for help", sosAlarmObj, { sos: true }, "alarm", "alarm"],
  ["a siren that sounds", alarmObj, { switch_ch1: true }, "alarm", "alarm"],
  ["a silent siren", alarmObj, { switch_ch1: false }, "off", "offline"],
  ["a gateway's siren", multifunctionalGatewayObj, { alarm: true }, "alarm", "alarm"],
  ["an open window", pushWinObj, { [OPERATION]: "on" }, undefined, "offline"],
  ["a window that stopped on its way", pushWinObj, { [OPERATION]: "stop" }, "stop", "offline"],
  ["a closed window", pushWinObj, { [OPERATION]: "off" }, "off", "offline"],
])("returns the icon state for %s, online and offline", (_, attachInfo, state, there, gone) => {
  const stateInfo = JSON.stringify({ function: state });
  const looks = [false, true].map((offlineState) =>
    cardContent({ deviceKey: "D", attachInfo, stateInfo, offlineState }),
  );
  expect(looks.map(({ look }) => look)).toEqual([there, gone]);
});

test("an offline device with an alarm shows both states, and its card isn't grayed out", () => {
  const stateInfo = '{"function":{"trig":true}}';
  const content = cardContent({ deviceKey: "D", attachInfo: smokeAlarmObj, stateInfo, offlineState: true });
  expect(content).toMatchObject({ cardState: "烟雾告警|离线", isOffLine: false, switchState: NO_SWITCH_STATE });
});

test("a collector meter has the same icon online and offline", () => {
  for (const offlineState of [true, false]) {
    expect(requireDeviceOnOffStateImage({ meterNo: "7", type: "2", offlineState })).toBe("collectorMeter");
  }
});

test.each([
  ["smoke", { metadata: { sn: "1", softwareVersion: "2" } }, "休眠", smokeAlarmObj],
  ["smoke", { metadata: { sn: "1", softwareVersion: "" } }, "离线", smokeAlarmObj],
  ["smoke", {}, "离线", smokeAlarmObj],
  ["gas", { metadata: { sn: "1", softwareVersion: "2" } }, "离线", gasAlarmObj],
])("an offline %s alarm with the state %j is shown as %s", (_name, state, text, attachInfo) => {
  expect(getDeviceOfflineText({ deviceKey: "D", attachInfo, stateInfo: JSON.stringify(state) })).toBe(text);
});

test("returns the key of the record that contains a device's state", () => {
  AppData.gatewayMap.set("G", { deviceKey: "G" });
  const keys: [HomeRecord, string][] = [
    [{ deviceKey: "D" }, "d:D"],
    [{ deviceKey: "G" }, "g:G"],
    [{ vdeviceId: 1, masterDeviceKey: "D" }, "d:D"],
    [{ vdeviceId: 1, masterDeviceKey: "G" }, "g:G"],
    [{ meterNo: "7", deviceKey: "D", type: 2 }, "d:D"],
    [{ meterNo: "7", deviceKey: "D", type: 1 }, "m:7"],
    [{ meterNo: "7", deviceKey: "D", type: "0" }, "m:D"],
    [{ deviceKey: "D", deviceType: "guidewayAmmeter" }, "m:D"],
  ];
  expect(keys.map(([record]) => stateKeyOf(record))).toEqual(keys.map(([, key]) => key));
});

test("translates the values of climate devices, with a default for unknown values", () => {
  const readers = [returnString, returnStringAir, returnStringSpeed, returnStringSpeedAir];
  const read = (word: unknown) => readers.map((reader) => reader(word));
  expect(read("low")).toEqual(["低速", "低速", "低速", "低速"]);
  expect(read("power_on_manual_ss_as")).toEqual(["制冷", "手动|春秋", "中速", "低速"]);
  expect(read("constructor")).toEqual(["制冷", "通风", "中速", "低速"]);
  const state = { model: "heat", temperature: 21, humidness: 40 };
  expect(setCardStates({ deviceKey: "D", stateInfo: JSON.stringify({ function: state }) })).toBe("|制热|21℃|40");
});

test("returns the icons of virtual devices and the display width of texts", () => {
  expect([32, "65", 42, 999].map(getVirtualImage)).toEqual([
    "switch_on",
    "d_common_body_infrared",
    "socket",
    "switch_on",
  ]);
  expect(["25℃|开", "a^b", undefined].map(getsActualStrLength)).toEqual([7, 4, 0]);
});
