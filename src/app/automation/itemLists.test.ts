import { beforeEach, expect, test } from "vitest";
import type { AttachInfo } from "#app/base/attachInfo";
import type { DeviceRecord, Fields, Id, VdeviceRecord } from "#app/base/records";
import { describe, describeVirtual } from "#app/catalogue/describe";
import { AppData, cleanAppData } from "#app/model/AppData";
import { creatObjForDevice, creatObjForVirtualDevice, type SceneListItem, withSelection } from "./editorItem";
import { getDispalyRoomArray, getDisplayDefenceArray, getDisplayDeviceArray } from "./itemLists";

const LAMP = describe({ scene: { supportCommon: true, jsonDefault: () => ({ type: 0 }) } });
const SENSOR = describe({ deviceLink: { supportTrigger: true }, defence: { supportSensor: true } });
const CHANNEL = describeVirtual({ scene: { supportCommon: true } });

function add(map: Map<string, DeviceRecord>, deviceKey: string, attachInfo: AttachInfo | undefined, gateway?: string) {
  const device = {
    deviceKey,
    alias: deviceKey,
    ...(attachInfo && { attachInfo }),
    ...(gateway && { gatewayDeviceKey: gateway }),
  };
  map.set(deviceKey, device);
  return device;
}
function addChannel(vdeviceId: Id, deviceInfo: DeviceRecord): VdeviceRecord {
  const channel = {
    vdeviceId,
    masterDeviceKey: deviceInfo.deviceKey,
    deviceInfo,
    alias: `v${vdeviceId}`,
    attachInfo: CHANNEL,
  };
  AppData.vDeviceMap.set(String(vdeviceId), channel);
  return channel;
}
const names = (items: SceneListItem[]) => items.map(({ name }) => name).join(" ");

beforeEach(() => {
  cleanAppData();
  add(AppData.gatewayMap, "G1", LAMP);
  const own = add(AppData.gatewayMap, "G2", SENSOR);
  add(AppData.deviceMap, "sensor", SENSOR, "G1");
  add(AppData.deviceMap, "lamp", LAMP, "G1");
  add(AppData.deviceMap, "unknown", undefined, "G1");
  addChannel(1, add(AppData.deviceMap, "master", SENSOR, "G2"));
  addChannel(2, own);
});

test.each<[purpose: string | undefined, gateway: string | undefined, isSceneRule: boolean, offered: string]>([
  [undefined, undefined, false, "G1 lamp v1 v2"],
  ["deviceLink", undefined, false, "sensor master"],
  ["deviceLink", undefined, true, "G1 lamp v1 v2"],
  ["securityLink", undefined, false, "sensor master"],
  ["securityLink", "G1", true, "G1 lamp"],
  ["lcd", "G1", false, "lamp"],
  ["touchControl", "G2", false, "v1 v2"],
  ["MultifunctionPanel", "G2", false, "G1 v1 v2"],
  [undefined, "G3", false, ""],
])(
  "for the purpose %s, gateway %s and isSceneRule %s the editor offers: %s",
  (purpose, gateway, isSceneRule, offered) =>
    expect(names(getDisplayDeviceArray([], purpose, gateway, isSceneRule))).toBe(offered),
);

test("offered items contain their selected action, also if several remotes share an IR blaster", () => {
  const [first, second] = [1, 2].map((id) => AppData.vDeviceMap.get(String(id))!) as [VdeviceRecord, VdeviceRecord];
  second.masterDeviceKey = first.masterDeviceKey;
  const lamp = AppData.deviceMap.get("lamp")!;
  const chosen: SceneListItem[] = [
    { ...creatObjForVirtualDevice(second, { key: 2 }), delay: 30, dlActionCron: "1", dlActionTime: ["a"] },
    creatObjForDevice(lamp, { on: true }),
    creatObjForDevice(lamp, { level: 4 }),
    creatObjForDevice({ deviceKey: "gone" }, { on: true }),
  ];
  const kept = (items: SceneListItem[]) =>
    items.map(({ name, function: action, delay, dlActionCron, dlActionTime }) => [
      name,
      action,
      delay,
      dlActionCron,
      dlActionTime,
    ]);
  const none = [undefined, undefined, undefined];
  const expected: [string, Fields | undefined, ...unknown[]][] = [
    ["G1", undefined, ...none],
    ["lamp", { on: true, level: 4, ch: 1 }, ...none],
    ["v1", undefined, ...none],
    ["v2", { key: 2, ch: 1 }, undefined, "1", ["a"]],
  ];
  expect(kept(getDisplayDeviceArray(chosen))).toEqual(expected);
  expect(chosen[1]!.function).toEqual({ on: true, ch: 1 });
});

test("doesn't offer 24-hour zones, even if they were selected", () => {
  for (const [defenceId, defaultDefence] of [
    [1, 1],
    [2, 0],
    [3, 2],
  ] as const)
    AppData.defenceMap.set(String(defenceId), { defenceId, defaultDefence });
  const [zone, ...others] = getDisplayDefenceArray();
  const chosen = [withSelection(zone!), withSelection({ ...zone!, defenceId: 2 })];
  expect(getDisplayDefenceArray(chosen).map(({ defenceId, function: action }) => [defenceId, action])).toEqual([
    [1, { defenceState: "enable" }],
    [3, undefined],
  ]);
  expect(others).toHaveLength(1);
});

test("lists rooms in the order of their first items", () => {
  for (const roomId of [1, 2]) AppData.roomMap.set(String(roomId), { roomId, roomName: `room ${roomId}` });
  const items = [{ roomId: "2" }, { roomId: 1 }, { roomId: 2 }, {}, { roomId: 9 }, { roomId: "" }, {}];
  expect(getDispalyRoomArray(items).map(({ roomName }) => roomName)).toEqual(["room 2", "room 1", "网关"]);
});
