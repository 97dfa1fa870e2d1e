import { afterEach, expect, test, vi } from "vitest";
import { addListener, emit } from "#app/base/events";
import type { DeviceRecord, MeterRecord, VdeviceRecord } from "#app/base/records";
import { AppData } from "#app/model/AppData";
import { parseState } from "#app/model/stateInfo";
import { addAttachInfos } from "./attachAll";
import { addAttachInfo, addDeviceState, convertTypeToObj, getObjIndex } from "./attachDevice";
import { unKnowObj } from "./deviceTypes";
import { smartLockObj } from "./kinds/locks";
import { powerTimeControllerObj, switchControlObj } from "./kinds/switches";

const store = vi.hoisted(() => new Map<string, string>());
vi.mock(import("#app/model/Storage"), () => ({
  Storage: {
    get: (key: string, answer: (text: string | undefined) => void) => answer(store.get(key)),
    update: (key: string, change: (text: string | undefined) => string) => store.set(key, change(store.get(key))),
  } as never,
}));

afterEach(() => {
  store.clear();
  for (const map of [AppData.roomMap, AppData.gatewayMap, AppData.vDeviceMap, AppData.meterMap]) map.clear();
});

const SWITCH = "32011010003";
const LAMP = "32011020001";

const attached = (device: Partial<DeviceRecord>): DeviceRecord => {
  const record = { deviceKey: "D", ...device };
  addAttachInfo(record);
  return record;
};

test.each([
  { title: "nothing stored", device: { sn: LAMP }, state: { switch_ch1: false, diming: 50 } },
  {
    title: "a part stored",
    device: { sn: LAMP, stateInfo: '{"function":{"switch_ch1":true},"alarm":{"a":1}}' },
    state: { switch_ch1: true, diming: 50 },
  },
  {
    title: "a text that doesn't parse",
    device: { sn: LAMP, stateInfo: "{" },
    state: { switch_ch1: false, diming: 50 },
  },
  { title: "null", device: { sn: LAMP, stateInfo: "null" }, state: { switch_ch1: false, diming: 50 } },
  {
    title: "a kind of load",
    device: { sn: SWITCH, rollingCurtain: 5 },
    state: { switch_ch1: false, rollingCurtain: 5 },
  },
  {
    title: "no kind of load, which leaves the reported one",
    device: { sn: SWITCH, rollingCurtain: "0", stateInfo: '{"function":{"rollingCurtain":5}}' },
    state: { switch_ch1: false, rollingCurtain: 5 },
  },
])("merges the default state with the stored one: $title", ({ device, state }) => {
  const record = attached(device);
  const first = record.stateInfo;
  expect(parseState(first)).toMatchObject({ function: state, configuration: {} });
  expect(parseState(first)["alarm"]).toEqual(parseState(device.stateInfo)["alarm"]);
  addAttachInfo(record);
  expect(record.stateInfo).toBe(first);
});

test("a switch shows the selected icon, otherwise that of its load kind, otherwise a lamp", () => {
  const pictures = [
    { stateInfo: '{"configuration":{"icon":2},"function":{"rollingCurtain":5}}' },
    { stateInfo: '{"configuration":{"icon":"0"},"function":{"rollingCurtain":"5"}}' },
    {},
  ].map((device) => {
    const { iconOnline, iconOffline, iconStateOff } = attached({ sn: SWITCH, ...device }).attachInfo!;
    return [iconOnline, iconOffline, iconStateOff];
  });
  expect(pictures).toEqual([
    ["socket", "socket", "socket"],
    ["exhaustFan", "exhaustFan", "exhaustFan"],
    ["switch_on", "switch_off", "switch_off"],
  ]);
});

test("records of a kind share one descriptor, and the icon of a device's load doesn't change it", () => {
  const fans = [1, 2].map(() => attached({ sn: SWITCH, rollingCurtain: 5 }));
  expect(fans[0]!.attachInfo).toBe(fans[1]!.attachInfo);
  expect(switchControlObj.iconOnline).toBe("switch_on");
  expect(attached({ sn: "99999999999" }).attachInfo).toBe(unKnowObj);
});

test.each([
  [{}, 0],
  [{ slaveDevice: "fermax_monitor7" }, 1],
  [{ slaveDevice: "fermax_monitor7", stateInfo: "{}" }, 1],
  [{ slaveDevice: "fermax_monitor7", stateInfo: '{"function":{"slaveDevice":"smartLock_holis"}}' }, 0],
  [{ stateInfo: '{"function":{"slaveDevice":"sequence_power_u930s"}}' }, 2],
])("the appliance behind a PLC converter selects the variant: %j", (device, index) => {
  expect(getObjIndex({ deviceKey: "D", ...device }, "plcConverter")).toBe(index);
});

test("adding the descriptor again keeps the variant that the record's appliance selects", () => {
  const timer = attached({ sn: "32014040001", slaveDevice: "sequence_power_u930s" });
  addAttachInfo(timer);
  expect(timer.attachInfo).toBe(powerTimeControllerObj);
});

test("returns the first variant for an unknown index", () => {
  expect(convertTypeToObj("plcConverter", 2)).toBe(powerTimeControllerObj);
  const others = [-1, 3, Number.NaN].map((index) => convertTypeToObj("plcConverter", index));
  expect(others).toEqual(Array(3).fill(smartLockObj));
  expect(convertTypeToObj("constructor")).toBeUndefined();
});

test("a device is offline if its gateway is, whatever the device itself reports", () => {
  AppData.gatewayMap.set("G", { deviceKey: "G", offline: true });
  const offlineState = (device: Partial<DeviceRecord>) => {
    const record = { deviceKey: "D", ...device };
    addDeviceState(record);
    return record.offlineState;
  };
  expect(offlineState({ gatewayDeviceKey: "G", offline: false })).toBe(true);
  expect(offlineState({ gatewayDeviceKey: "elsewhere", offline: true })).toBe(true);
  expect(offlineState({})).toBeUndefined();
});

test("a channel keeps its icon number when its descriptor is added repeatedly", () => {
  const master = attached({ sn: "32011010101", gatewayDeviceKey: "G" });
  AppData.gatewayMap.set("G", { deviceKey: "G", offline: true });
  const channel = (vdeviceId: number, icon?: number): VdeviceRecord => {
    const record: VdeviceRecord = { vdeviceId, masterDeviceKey: "D", type: 41, channel: 1, deviceInfo: master };
    if (icon) record.icon = icon;
    AppData.vDeviceMap.set(String(vdeviceId), record);
    return record;
  };
  const [heater, plain, strange] = [channel(1, 14), channel(2), { ...channel(3), type: 999 }];
  AppData.vDeviceMap.set("3", strange);
  addAttachInfos();
  for (let pass = 0; pass < 2; pass++) {
    expect([heater.vDeviceIcon, heater.icon, heater.attachInfo?.iconStateOn]).toEqual([14, 14, "heater"]);
    expect(["vDeviceIcon" in plain, plain.attachInfo?.iconStateOff, plain.offlineState]).toEqual([
      false,
      "switch",
      true,
    ]);
    expect([strange.attachInfo?.isShowHomePage, strange.attachInfo?.hasVdevice]).toEqual([false, undefined]);
    emit("vdeviceChange");
  }
  heater.vDeviceIcon = 8;
  emit("vdeviceChange");
  expect(heater.attachInfo?.iconStateOn).toBe("v_on_air");
});

test("records that a notice adds have their descriptor immediately", () => {
  addAttachInfos();
  const device: DeviceRecord = { deviceKey: "D", sn: LAMP };
  const meter: MeterRecord = { meterNo: "M", type: 2 };
  emit("deviceAdd", device);
  emit("deviceAdd", meter);
  expect([device.deviceType, device.attachInfo?.component]).toEqual(["dimingLamp", "LightDevicePage"]);
  expect([meter.deviceType, "stateInfo" in meter]).toEqual(["collectorMeter", false]);
});

test("a room shows the user's own photo, otherwise its built-in icon", () => {
  store.set("roomLocalImage", '{"1":{"uri":"photo"},"2":{"uri":"other"}}');
  const images = [5, 5, -1, 40, "7", undefined, -2].map((imageId, index) => ({ roomId: index + 1, imageId }));
  for (const room of images) AppData.roomMap.set(String(room.roomId), room);
  const shown = () => [...AppData.roomMap.values()].map(({ imageSource }) => imageSource);
  const repaint = vi.fn(shown);
  const subscription = addListener("room", repaint);
  addAttachInfos();
  expect(repaint).toHaveBeenCalledOnce();
  expect(repaint).toHaveReturnedWith(shown());
  const numbered = [1, 1, 7].map((id) => `house/room_icon_0${id}.png`);
  expect(shown()).toEqual([{ uri: "photo" }, { uri: "other" }, ...numbered, undefined, undefined]);

  const notice = (cmd: string, roomId: number) =>
    emit("room", { topic: "t", data: JSON.stringify({ cmd, data: { roomId } }) });
  notice("delRoomNew", 1);
  expect(store.get("roomLocalImage")).toBe('{"2":{"uri":"other"}}');
  notice("updateRoom", 1);
  subscription.remove();
  expect(repaint.mock.results.at(-1)?.value[0], "lists are notified").toBe("house/room_icon_05.png");
});
