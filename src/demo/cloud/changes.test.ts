import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { isRecord } from "#app/base/parseJson";
import type { Fields } from "#app/base/records";
import { CLOUD_ERRORS } from "#app/communication/rest/errorTables";
import { newDevices } from "../house/newDevices";
import { showcaseHouse } from "../house/showcaseHouse";
import {
  callCloud,
  createTestHouse,
  deviceKeyOf,
  findByName,
  home,
  loadedRecord,
  loadedRoom,
  loadHouse,
  takeNotices,
} from "./testCloud";

beforeEach(() => createTestHouse());
afterEach(() => vi.useRealTimers());

const orders = () => callCloud("GET common/list");
const namesIn = (roomName: string): string[] => loadedRoom(roomName)["deviceList"].map(({ alias }: Fields) => alias);

test.each<[string, string, () => Fields, string, string, Fields]>([
  [
    "a room's name",
    "PUT room/update",
    () => ({ roomId: 103, roomName: "阁楼", imageId: -1 }),
    "updateRoom",
    "roomId",
    { roomName: "阁楼", imageId: -1 },
  ],
  [
    "a device's name",
    "PUT device/update",
    () => ({ ...findByName("客厅吊灯"), roomId: 104, alias: "大灯" }),
    "updateDevice",
    "deviceKey",
    { alias: "大灯", roomId: 101 },
  ],
  [
    "a favorite",
    "PUT device/update",
    () => ({ deviceKey: deviceKeyOf("书房风扇"), commonFlag: 2 }),
    "updateDevice",
    "deviceKey",
    { commonFlag: 2 },
  ],
  [
    "an energy class",
    "PUT device/update",
    () => ({ deviceKey: deviceKeyOf("书房插座"), tag: "{}" }),
    "updateDevice",
    "deviceKey",
    { tag: "{}" },
  ],
  [
    "a device's room",
    "PUT device/switchroom",
    () => ({ deviceKey: deviceKeyOf("书房台灯"), roomId: "104" }),
    "updateDeviceRoom",
    "deviceKey",
    { roomId: 104 },
  ],
  [
    "a gateway's name",
    "PUT gateway/update",
    () => ({ deviceKey: "10000002", alias: "阁楼网关" }),
    "updateGateway",
    "deviceKey",
    { alias: "阁楼网关", sn: expect.any(String) },
  ],
])("changing %s updates the house and notifies the phones", (_, request, body, cmd, id, changed) => {
  const given = body();
  expect(callCloud(request, given)["code"]).toBe("0");
  const [{ data, ...notice }, ...more] = takeNotices();
  expect([notice, more]).toEqual([{ cmd }, []]);
  expect(data).toMatchObject({ [id]: given[id], ...changed });
  expect(loadedRecord(id, given[id])).toMatchObject(data);
});

test("deleting a room moves its devices and meters to the default room and deletes its channels", () => {
  createTestHouse(showcaseHouse);
  const { roomId } = loadedRoom("能源");
  const [lamp, scene] = [findByName("照明灯光1"), findByName("全关")];
  Object.assign(lamp, { roomId, commonFlag: 2 });
  scene["roomId"] = roomId;
  const before = loadedRoom("能源");
  const moved = [...namesIn("照明"), ...namesIn("能源")];
  expect(callCloud("PUT room/new/delete", { houseId: 1, roomId })["code"]).toBe("0");

  const [{ cmd, data }, ...meters] = takeNotices();
  expect([cmd, data.roomId]).toEqual(["delRoomNew", roomId]);
  expect(meters.map((notice) => [notice["cmd"], notice["data"].roomId])).toEqual(
    before["meterList"].map(() => ["updateMeter", 101]),
  );
  expect(namesIn("照明").sort()).toEqual(moved.sort());
  expect(loadedRoom("照明")["meterList"]).toHaveLength(before["meterList"].length);
  expect(JSON.stringify([loadHouse(), orders()])).not.toContain(String(lamp["vdeviceId"]));
  expect(findByName("全关")["roomId"]).toBe("");
  expect(callCloud("PUT room/new/delete", { houseId: 1, roomId: 101 })["code"]).toBe("6012");
});

test("adding a room returns its id, and the first room of a house becomes the default room", () => {
  home.house.rooms.clear();
  const add = (roomName: string) => callCloud("PUT room/add", { roomName, houseId: 1, imageId: 2 })["data"];
  const rooms = [add("一"), add("二")];
  expect(rooms.map(({ status }) => status)).toEqual(["1", "0"]);
  expect(takeNotices()).toEqual(rooms.map((data) => ({ cmd: "addRoom", data })));
  expect(loadHouse()["roomList"]).toMatchObject(rooms);
});

test("an offline gateway can only be unbound by force, and its devices are deleted with it", () => {
  const unbind = (isForced: boolean) =>
    callCloud("PUT device/unbinding", { deviceKey: "10000003", isDeleteDevices: true, isForced })["code"];
  expect([unbind(false), takeNotices(), namesIn("餐厅").length]).toEqual(["6045", [], 3]);
  expect([unbind(true), takeNotices()]).toMatchObject([
    "0",
    [{ cmd: "gatewayUnbinding", data: { deviceKey: "10000003", sn: expect.any(String) } }],
  ]);
  expect([loadHouse()["gatewayList"].length, namesIn("餐厅")]).toEqual([4, ["渐变调光", "壁灯"]]);
  expect(orders()["commonList"]).toHaveLength(15);
});

test("meters can be moved, and deleted by their number or together with their device", () => {
  createTestHouse(showcaseHouse);
  const numbers = () => loadedRoom("能源")["meterList"].map(({ meterNo }: Fields) => meterNo);
  const [rail, electricity, collected, ...others] = numbers();
  callCloud("PUT meter/update", { meterId: 3, roomId: 101 });
  callCloud("PUT device/delete", { meterNo: electricity });
  callCloud("PUT device/delete", { deviceKey: deviceKeyOf("能源导轨电表") });
  callCloud("POST config/meter/delete", { meterAddress: collected });
  expect(takeNotices().map(({ cmd, data }) => [cmd, data.meterNo])).toEqual([
    ["updateMeter", collected],
    ["delMeter", electricity],
    ["delDevice", undefined],
    ["delMeter", rail],
    ["delMeter", collected],
  ]);
  expect(numbers()).toEqual(others);
});

test("saving a master's channels updates the existing ones and deletes those that the list lacks", () => {
  const masterDeviceKey = deviceKeyOf("客厅触摸开关");
  const [sofa, spot] = [findByName("客厅沙发灯"), findByName("客厅射灯")];
  const row = { roomId: 101, type: 1, commonFlag: 1, icon: null };
  const list = [
    { ...row, alias: "筒灯", channel: 2, commonFlag: 2 },
    { ...row, alias: "新灯", channel: 4, icon: 5 },
  ];
  expect(callCloud("PUT vdevice/add", { masterDeviceKey, vdeviceList: list })["code"]).toBe("0");
  const [{ cmd, data }] = takeNotices();
  expect([cmd, data]).toMatchObject([
    "addVdevice",
    {
      masterDeviceKey,
      vdeviceList: [
        { vdeviceId: spot["vdeviceId"], alias: "筒灯" },
        { alias: "新灯", icon: 5 },
      ],
    },
  ]);
  expect(new Set([sofa, spot, data.vdeviceList[1]].map(({ vdeviceId }) => vdeviceId)).size).toBe(3);
  expect(callCloud("PUT vdevice/get", { masterDeviceKey })["vDeviceList"]).toEqual(data.vdeviceList);
  const common = orders()["commonList"].map(({ keyword }: Fields) => keyword);
  expect([common.includes(String(sofa["vdeviceId"])), common.at(-1)]).toEqual([false, String(spot["vdeviceId"])]);

  // Saved again without an icon: the channel keeps its id and loses its icon.
  callCloud("PUT vdevice/add", { masterDeviceKey, vdeviceList: [{ alias: "灯4", channel: 4, type: 1 }] });
  expect(takeNotices()[0]["data"].vdeviceList).toEqual([{ ...data.vdeviceList[1], alias: "灯4", icon: undefined }]);
});

test("remotes are added, changed and deleted one by one, and each notice contains the whole list", () => {
  createTestHouse(showcaseHouse);
  const masterDeviceKey = deviceKeyOf("红外影音WiFi红外转发器");
  const remote = { alias: "灯", channel: 7, roomId: 101, type: "65", commonFlag: 1, controlType: 2 };
  const { id } = callCloud("POST vdevice/add2", { masterDeviceKey, ...remote });
  callCloud("POST vdevice/update2", { vdeviceList: [{ id, controlType: 1, layout: "{}" }] });
  callCloud("POST vdevice/delete2", { id: String(id) });
  expect(takeNotices().map(({ cmd, data }) => [cmd, data.vdeviceList.length, data.vdeviceList[6]])).toMatchObject([
    ["addVdevice", 7, { id, vdeviceId: id, ...remote }],
    ["updateVdevice", 7, { id, alias: "灯", controlType: 1, layout: "{}" }],
    ["delVdevice", 6, undefined],
  ]);
});

test("sort orders are saved as they are sent, with ids as numbers or strings", () => {
  const sequence = (type: number, idList: unknown[]) => callCloud("PUT updateSequence", { type, idList })["code"];
  expect([sequence(2, [103, "101", 999]), sequence(1, [912, "905"])]).toEqual(["0", "0"]);
  const common = { commonList: [{ type: 1, keyword: Number(deviceKeyOf("书房风扇")) }] };
  const { commonList } = callCloud("POST common/add", common);
  const commonListOfRoom = [
    { type: 7, keyword: "503" },
    { type: 5, keyword: deviceKeyOf("客厅氛围灯") },
    { type: 5, keyword: 1 },
  ];
  expect(callCloud("POST common/updateRoomSort", { commonList: commonListOfRoom, roomId: 101 })["code"]).toBe("0");

  const { roomList, commonList: all, roomContentSortMap } = orders();
  expect(roomList.slice(0, 3)).toEqual([{ id: 103 }, { id: 101 }, { id: 102 }]);
  expect(loadHouse()["roomList"][0].roomId).toBe(103);
  expect([all[0].id, all[1].id, all.at(-1)]).toEqual([912, 905, commonList[0]]);
  expect(roomContentSortMap[101]).toEqual([
    { type: 7, keyword: 503 },
    { type: 5, keyword: "20A0000F" },
  ]);

  callCloud("PUT common/delete", { commonList });
  expect(orders()["commonList"]).toEqual(all.slice(0, -1));
  expect(takeNotices().map(({ cmd, data }) => [cmd, data.commonFlag])).toEqual([
    ["updateDevice", 2],
    ["updateDevice", 1],
  ]);
});

test("a new device replaces an old one after a short time, or the replacement fails and can be repeated", async () => {
  const [oldDeviceKey, newDeviceKey] = [deviceKeyOf("客厅吊灯"), deviceKeyOf("次卧吸顶灯")];
  const keys = { olddevicekey: oldDeviceKey, newdevicekey: newDeviceKey };
  const replace = (headers: Fields) => callCloud("POST device/replacement", {}, { ...keys, ...headers })["code"];
  const history = () =>
    ["0", "1", "2"].map(
      (flag) => callCloud("GET device/replacement/history", {}, { flag, pagenum: "1", pagesize: "9" })["list"],
    );
  const result = (resultCode: number) => [
    { cmd: "replaceDevice", deviceKey: newDeviceKey, data: { resultCode, type: 0 } },
  ];

  home.faults.set(newDeviceKey, { errorCode: 13 });
  expect([replace({ flag: "0", replaceid: "" }), replace({ flag: "0", replaceid: "" }), takeNotices()]).toEqual([
    "0",
    "9600",
    [],
  ]);
  expect(history()).toMatchObject([
    [{ ...{ oldDeviceKey, newDeviceKey }, oldDeviceName: "吊灯", flag: 0, type: 1 }],
    [],
    [],
  ]);
  await vi.advanceTimersByTimeAsync(5000);
  expect(takeNotices()).toEqual(result(1));
  const [, , [{ id }]] = history();

  home.faults.clear();
  expect([replace({ flag: "1", replaceid: "1" }), replace({ flag: "1", replaceid: String(id) })]).toEqual([
    "9600",
    "0",
  ]);
  await vi.advanceTimersByTimeAsync(5000);
  expect([takeNotices(), history()]).toMatchObject([result(0), [[], [{ id }], []]]);
  expect(deviceKeyOf("客厅吊灯")).toBe(newDeviceKey);
  expect([JSON.stringify([loadHouse(), orders()]).includes(oldDeviceKey), namesIn("次卧")]).toEqual([
    false,
    ["单火开关", "红外转发器"],
  ]);
  expect(orders()["commonList"][4]).toEqual({ id: 905, type: 1, keyword: newDeviceKey });
});

test("a new gateway takes over the devices of the old one", async () => {
  callCloud(
    "POST gateway/replacement",
    {},
    { olddevicekey: "10000003", newdevicekey: "10000002", flag: "0", replaceid: "" },
  );
  await vi.advanceTimersByTimeAsync(5000);
  expect(takeNotices()).toMatchObject([{ cmd: "replaceGateway", deviceKey: "10000002", data: { resultCode: 0 } }]);
  expect(loadHouse()["gatewayList"].map(({ alias }: Fields) => alias)).toEqual([
    "一楼网关",
    "花园网关",
    "蓝牙网关",
    "路由器",
  ]);
  expect(findByName("餐厅花园灯")["gatewayDeviceKey"]).toBe("10000002");
});

/** Yields copies of the body with one invalid value each: in a field, in a list, or in a field of a list's records. */
function* invalidBodies(body: Fields, values: unknown[]): Generator<Fields> {
  for (const [field, good] of Object.entries(body)) {
    for (const value of values) yield { ...body, [field]: value };
    if (!Array.isArray(good)) continue;
    for (const value of values) yield { ...body, [field]: [...good, value] };
    if (isRecord(good[0]))
      for (const entry of invalidBodies(good[0], values)) yield { ...body, [field]: [...good, entry] };
  }
}

test("an invalid value in a request is rejected with a known code and leaves the house unchanged", () => {
  createTestHouse(showcaseHouse);
  const { masterDeviceKey, vdeviceId: id } = findByName("红外影音热水器");
  const entry = { type: 1, keyword: masterDeviceKey };
  const row = { alias: "灯", channel: 1, roomId: 101, type: 1 };
  const vrv = deviceKeyOf("空调暖通多联机网关");
  const { sn, deviceKey } = newDevices.gateway;
  const action = { sort: "0", type: "controlDevice", deviceKey, function: {}, delay: 0 };
  const scene = { houseId: 1, alias: "早安", flag: 0, actionList: [action] };
  const timing = { type: "timing", time: "0 5 7 * * ?" };
  const triggerListV2 = { relationship: "or", expression: [{ category: "time", expression: [timing] }] };
  const requests: Record<string, Fields> = {
    "POST device/getdeviceinfo": { deviceKey },
    "PUT device/binding": { sn, houseId: 1, alias: "网关" },
    "PUT device/add": { ...newDevices.dimingLamp, houseId: 1, roomId: 101, alias: "灯", gatewayDeviceKey: "10000001" },
    "POST config/meter/add": {
      ...{ deviceKey: deviceKeyOf("能源电表采集器"), houseId: 1, roomId: 101 },
      ...{ meterAddress: "1", meterName: "表" },
    },
    "PUT vdevice/vrvconfiguration": { ...row, masterDeviceKey: vrv, type: 23, outdoorAddr: 9 },
    "PUT vdevice/delvrvconfiguration": { masterDeviceKey: vrv, vdeviceId: findByName("空调暖通客厅空调")["vdeviceId"] },
    "POST infrared/cmd/delete": { deviceKey: masterDeviceKey, id, keyCode: 0 },
    "PUT intercom/smartsceneset": { deviceKey: "30000001", leaveHome: 501 },
    "POST /authsec/electric/tag/add": { tagList: ["热水器"] },
    "POST promotionlist": { devicesList: [{ deviceKey, type: sn }] },
    "POST smartscene/add": { ...scene, roomId: 101, triggerList: [timing] },
    "PUT smartscene/update": { ...scene, sceneId: 501, triggerList: [{ type: "click" }] },
    "POST smartscene/v2/add": { ...scene, flag: 1, triggerListV2 },
    "PUT smartscene/delete": { sceneId: 501 },
    "PUT smartscene/updateState": { sceneMap: [{ sceneId: 501, sceneState: "disable" }] },
    "PUT smartscene/onclick": { houseId: 1, sceneId: 503 },
    "PUT room/add": { roomName: "一", imageId: 1 },
    "PUT room/update": { roomId: 102, roomName: "一", imageId: 1 },
    "PUT room/new/delete": { roomId: 102 },
    "PUT house/update": { houseId: 1, name: "家", location: "杭州" },
    "PUT updateSequence": { type: 2, idList: [102] },
    "POST common/add": { commonList: [entry] },
    "PUT common/delete": { commonList: [entry] },
    "POST common/updateRoomSort": { roomId: 101, commonList: [entry] },
    "PUT device/update": { deviceKey: masterDeviceKey, alias: "灯", commonFlag: 2 },
    "PUT gateway/update": { deviceKey: "10000001", alias: "网关" },
    "PUT device/switchroom": { deviceKey: masterDeviceKey, roomId: 102 },
    "PUT device/delete": { deviceKey: masterDeviceKey },
    "PUT device/unbinding": { deviceKey: "10000001", isDeleteDevices: true },
    "PUT meter/update": { meterId: 1, alias: "表", roomId: 102 },
    "POST meter/command": { deviceKey: deviceKeyOf("能源导轨电表"), serverCommand: "write_switch", switch_ch1: true },
    "PUT electricity/cal": {
      deviceKey: "40000003",
      flag: 2,
      startTime: "2026-01-01 00:00:00",
      endTime: "2026-01-02 00:00:00",
    },
    "POST config/meter/delete": { meterAddress: "40000003" },
    "PUT vdevice/add": { masterDeviceKey, vdeviceList: [row] },
    "PUT vdevice/get": { masterDeviceKey },
    "POST vdevice/add2": { masterDeviceKey, ...row },
    "POST vdevice/update2": { vdeviceList: [{ id, ...row }] },
    "POST vdevice/delete2": { id },
    "PUT vdevice/updatevrvname": { masterDeviceKey, vDeviceList: [{ vdeviceId: id, alias: "灯", roomId: 101 }] },
  };
  const state = () => JSON.stringify(home.house, (_, value) => (value instanceof Map ? [...value] : value));
  const failures: unknown[] = [];
  let rejected = 0;
  for (const [request, body] of Object.entries(requests)) {
    let before = state();
    for (const wrong of invalidBodies(body, [null, "", " ", -5, {}, [], { toString: 1 }, "__proto__"])) {
      const { code } = callCloud(request, wrong);
      if (code === "0") {
        createTestHouse(showcaseHouse);
        before = state();
      } else {
        rejected++;
        if (!CLOUD_ERRORS.has(code) || state() !== before || takeNotices().length > 0)
          failures.push([request, wrong, code]);
      }
    }
    expect(callCloud(request, body)["code"], request).toBe("0");
    createTestHouse(showcaseHouse);
  }
  expect(failures).toEqual([]);
  expect(rejected).toBeGreaterThan(300);
});
