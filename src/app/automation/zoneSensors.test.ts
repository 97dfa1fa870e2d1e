import { beforeEach, expect, test } from "vitest";
import type { AttachInfo } from "#app/base/attachInfo";
import type { DeviceRecord, Fields, VdeviceRecord, ZoneEntry } from "#app/base/records";
import { deviceTypeObjMap, vdeviceTypeObjMap } from "#app/catalogue/deviceTypes";
import { AppData, cleanAppData } from "#app/model/AppData";
import { getDisplayDeviceArray } from "./itemLists";
import { sensorItems, sensorListOf, sensorText } from "./zoneSensors";

const record = (deviceKey: string, attachInfo: AttachInfo) =>
  ({ deviceKey, alias: deviceKey, attachInfo }) as DeviceRecord;
const kind = (name: string) => [deviceTypeObjMap.get(name)!].flat()[0]!;

function input(vdeviceId: number, type: string, channel: number | string) {
  const fields = { vdeviceId, masterDeviceKey: "unit", type, channel, attachInfo: vdeviceTypeObjMap.get(type)! };
  AppData.vDeviceMap.set(String(vdeviceId), fields as VdeviceRecord);
}

beforeEach(() => {
  cleanAppData();
  AppData.intercomMap.set("unit", record("unit", kind("intercomDNAKE")));
  input(1, "54", 1);
  // The cache contains strings.
  input(2, "54", "2");
});

const SENSORS = [...deviceTypeObjMap]
  .flatMap(([name, infos]) => [infos].flat().map((info) => ({ name, info })))
  .filter(({ info }) => info.defence.supportSensor);

test.each(SENSORS)("$name: a stored sensor is unchanged after reading and writing it", ({ info }) => {
  AppData.deviceMap.set("d", record("d", info));
  const { inputs, sensorJsonDefault } = info.defence;
  const item = getDisplayDeviceArray([], "securityLink")[0]!;
  const conditions = inputs ? [inputs.condition(1), inputs.condition(0)] : [sensorJsonDefault!(item)];
  const stored = conditions.map((condition) => ({ deviceKey: "d", function: condition }));
  const items = sensorItems(stored);
  expect(items).toHaveLength(1);
  expect(sensorText(items[0]!)).not.toBe("");
  expect(sensorListOf(items)).toEqual(stored);
});

const entry = (deviceKey: string, condition: Fields): ZoneEntry => ({ deviceKey, function: condition });

test("the alarm inputs of an indoor station are separate sensors, in addition to its channels", () => {
  AppData.deviceMap.set("contacts", record("contacts", kind("fourStemNode")));
  const windows = [1, 2].map((channel) => entry("unit", { channel, type: "54", alarm: true }));
  const channels = [3, 1].map((channel) => entry("unit", { channel, alarm: true }));
  const contacts = [3, 1].map((id) => entry("contacts", { button_id: id, state: 1 }));
  const items = sensorItems([...channels, ...contacts, ...windows, entry("gone", { people: true })]);
  expect(items.map(sensorText)).toEqual(["报警", "报警", " 1路 3路", " 1路 3路"]);
  expect(sensorListOf(items)).toEqual([...contacts, ...windows, ...channels]);
  AppData.deviceMap.clear();
  AppData.vDeviceMap.delete("1");
  expect(sensorItems(windows), "a deleted input isn't treated as a channel of its station").toHaveLength(1);
  expect(sensorListOf(items), "skips devices that were deleted since").toEqual([windows[1], ...channels]);
});
