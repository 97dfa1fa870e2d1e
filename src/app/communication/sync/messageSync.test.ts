import fc from "fast-check";
import { beforeEach, expect, test, vi } from "vitest";
import { addListener, type EventName } from "#app/base/events";
import type { Fields } from "#app/base/records";
import { AppData } from "#app/model/AppData";
import { deepCopy } from "#app/model/DataOperationTool";
import { stateOf } from "#app/model/stateInfo";
import { loadTestHouse, SN } from "#app/testing/testHouse";
import type { Ok } from "../requests/FetchByAccount";
import { bufferMessages, messageSync } from "./messageSync";

const cloud = vi.hoisted(() => ({ ok: undefined as Ok | undefined, asked: [] as unknown[] }));
vi.mock(import("../requests/DeviceRequests"), () => ({
  queryVdeviceUseDk(body, ok) {
    cloud.asked.push(body.masterDeviceKey);
    cloud.ok = ok as Ok;
  },
}));

const EVENTS = "defence scene room intercom device vdevice deviceAdd vdeviceChange deviceState router";
const OTHERS = "localControlTCPClose deviceGatewayReplace houseInfoUpdate bleSocketGateway";
const NAMES = `${EVENTS} ${OTHERS}`.split(" ") as EventName[];
let events: string[] = [];
for (const name of NAMES) addListener(name, () => void events.push(name));

const SYNC = "u/business/sync";
const send = (payload: unknown, topic = SYNC): void => messageSync({ topic, data: JSON.stringify(payload) });

/** Sends a notice and returns the events that it caused. */
function notify(cmd: string, data: Fields, more: Fields = {}): string {
  events = [];
  send({ cmd, data, ...more });
  return events.join(" ");
}

const channels = (...ids: number[]) => ids.map((vdeviceId) => ({ vdeviceId, masterDeviceKey: "s", roomId: 1 }));

const load = (): void =>
  loadTestHouse({
    defenceList: [{ defenceId: 7, defenceType: 0, state: "enable", sensorList: [{}] }],
    sceneList: [{ sceneId: 3, roomId: 2, triggerListV2: [{}], dateCondition: {}, sceneName: "回家" }],
    gatewayList: [{ deviceKey: "g", sn: SN.gateway, alias: "网关" }],
    intercomList: [{ deviceKey: "i", sn: SN.indoorUnit, leaveHome: 1, goHome: 2 }],
    roomList: [
      { roomId: 1, status: "1", meterList: [{ type: 0, deviceKey: "m0", meterNo: "100", alias: "电表" }] },
      {
        roomId: 2,
        deviceList: [
          { deviceKey: "s", sn: SN.switches, roomId: 2, gatewayDeviceKey: "g", vdeviceList: channels(1, 2) },
          { deviceKey: "l", sn: SN.lamp, roomId: 2, alias: "灯" },
        ],
      },
    ],
  });

beforeEach(() => {
  AppData.domain = "u";
  cloud.asked = [];
  load();
});

const keys = (map: Map<string, unknown>): string => [...map.keys()].join();

test("adds, changes and removes zones, scenes and rooms, then emits their events", () => {
  expect(notify("updateDefence", { defenceId: "7", alias: "前门" })).toBe("defence");
  expect(AppData.defenceMap.get("7")).toMatchObject({ alias: "前门", state: "enable" });
  notify("updateDefenceListState", {}, { defenceList: [{ defenceId: "7", defenceState: "disable" }] });
  expect(AppData.defenceMap.get("7")?.state).toBe("disable");
  notify("addDefence", { defenceId: 7 });
  expect(AppData.defenceMap.get("7"), "replaced completely").toEqual({ defenceId: 7 });
  notify("delDefence", { defenceId: 7 });
  expect(AppData.defenceMap.size).toBe(0);

  expect(notify("updateScene", { sceneId: 3, actionList: [] })).toBe("scene");
  expect(AppData.sceneMap.get("3")).toEqual({ sceneId: 3, roomId: "", sceneName: "回家", actionList: [] });
  notify("updateSceneRoom", { sceneId: 3, roomId: 2 });
  expect(AppData.sceneMap.get("3")?.roomId).toBe(2);

  expect(notify("delRoomNew", { roomId: 2 })).toBe("room");
  expect(keys(AppData.roomMap)).toBe("1");
  expect([...AppData.deviceMap.values()].map(({ roomId }) => roomId)).toEqual(["1", "1"]);
  expect(AppData.sceneMap.get("3")?.roomId).toBe("");
  notify("delRoomNew", { roomId: "1" });
  expect(AppData.vDeviceMap.size, "deletes the channels of the room").toBe(0);
  expect(AppData.deviceMap.get("s")).toMatchObject({ roomId: undefined, vdeviceList: [] });
});

test("adds a gateway's descriptor before its page is notified, and removes its devices and channels with it", () => {
  expect(notify("gatewayBinding", { deviceKey: "g4", sn: SN.fourInchGateway })).toBe("deviceAdd intercom");
  expect(cloud.asked).toEqual(["g4"]);
  AppData.gatewayMap.get("g4")!.attachInfo = { hasVdevice: true } as never;
  cloud.ok?.({ vDeviceList: [{ vdeviceId: 9, masterDeviceKey: "g4", roomId: 4 }, { vdeviceId: 10 }] });
  cloud.ok?.({});
  expect(AppData.vDeviceMap.get("9")?.deviceInfo).toBe(AppData.gatewayMap.get("g4"));

  notify("gatewayBinding", { deviceKey: "g", sn: SN.gateway, alias: "again" });
  notify("updateGateway", { deviceKey: "i", sn: SN.indoorUnit, alias: "玄关" });
  expect([AppData.gatewayMap.get("g")?.alias, AppData.intercomMap.get("i")?.alias]).toEqual(["again", "玄关"]);
  expect(notify("updateGateway", { deviceKey: "g", alias: "no serial number" })).toBe("intercom");
  notify("intercomSmartSceneSet", { deviceKey: "i", goHome: 5 });
  expect(AppData.intercomMap.get("i")).toMatchObject({ goHome: 5, leaveHome: undefined });
  const gone = notify("gatewayUnbinding", { deviceKey: "g", sn: SN.gateway });
  expect(gone, "notifies the lists of devices, too").toBe("device intercom");
  expect([keys(AppData.gatewayMap), keys(AppData.deviceMap), keys(AppData.vDeviceMap)]).toEqual(["g4", "l", "9,10"]);
  notify("delRoomNew", { roomId: 4 });
  notify("updateVdevice", { masterDeviceKey: "l", vdeviceList: [] });
  expect(keys(AppData.vDeviceMap), "a channel of a deleted room stays deleted").toBe("10");

  notify("gatewayBinding", { deviceKey: "i", sn: SN.indoorUnit, vdeviceList: [{ vdeviceId: 11 }] });
  expect(keys(AppData.vDeviceMap), "the alarm inputs of an indoor station").toBe("10,11");
  notify("gatewayUnbinding", { deviceKey: "i", sn: SN.indoorUnit });
  expect(keys(AppData.vDeviceMap)).toBe("10");
});

test("a notice updates a known device's descriptor and completes its state, or adds a new device", () => {
  const lamp = AppData.deviceMap.get("l")!;
  const { attachInfo } = lamp;
  const news = { deviceKey: "l", sn: SN.switches, alias: "开关", stateInfo: '{"function":{"a":1}}', attachInfo: 1 };
  expect(notify("updateDevice", news)).toBe("deviceState device");
  expect(AppData.deviceMap.get("l")).toBe(lamp);
  expect(lamp.alias).toBe("开关");
  expect(lamp.stateInfo).toBe('{"function":{"a":1},"configuration":{}}');
  expect(lamp.attachInfo, "the descriptor of its new kind").toMatchObject({ hasVdevice: true });
  expect(attachInfo).toMatchObject({ hasVdevice: false });

  const switches = AppData.deviceMap.get("s")!;
  send({ deviceKey: "s", function: { switch_ch1: true } }, "u/g/s");
  notify("updateDevice", { deviceKey: "s", sn: null, stateInfo: null, vdeviceList: null });
  expect([switches.sn, stateOf(switches).function]).toEqual([SN.switches, { switch_ch1: true }]);
  expect(switches.vdeviceList, "channels have separate notices").toHaveLength(2);
  notify("updateDevice", { deviceKey: "l", typecode: "EscrowEzviz", offline: true });
  expect(lamp).toMatchObject({ offline: true, offlineState: true });

  expect(notify("addDevice", { deviceKey: "n", sn: "31712050001x", icon: 4, code: 0 })).toBe("deviceAdd device");
  expect(cloud.asked).toEqual(["n"]);
  expect(stateOf(AppData.deviceMap.get("n")!).configuration).toEqual({ icon: 4, code: 0 });
  notify("updateSmartLock", { deviceKey: "n", userList: [{ user_no: 1 }] });
  expect(stateOf(AppData.deviceMap.get("n")!).function).toEqual({ user_no_list: [{ user_no: 1 }] });
  notify("delDevice", { deviceKey: "s" });
  expect([keys(AppData.deviceMap), keys(AppData.vDeviceMap)]).toEqual(["l,n", ""]);
});

test("updates a master's channels after each notice about them", () => {
  const master = AppData.deviceMap.get("s")!;
  expect(notify("addVdevice", { masterDeviceKey: "s", vdeviceList: channels(2, 3) })).toBe("vdeviceChange vdevice");
  expect(keys(AppData.vDeviceMap)).toBe("2,3");
  expect(AppData.vDeviceMap.get("3")?.deviceInfo).toBe(master);
  for (const alias of ["a", "b"]) notify("addVRVdevice", { vdeviceId: "4", masterDeviceKey: "s", alias });
  expect(master.vdeviceList, "the same channel is added only once").toHaveLength(3);
  const vDeviceList = [{ vdeviceId: 4, alias: "c", roomId: 8, commonFlag: 2 }];
  notify("updateVdeviceName", { vDeviceList }, { masterDeviceKey: "s" });
  expect(AppData.vDeviceMap.get("4")).toMatchObject({ alias: "c", roomId: "8", commonFlag: 2 });
  notify("delVRVdevice", { vdeviceId: 4, masterDeviceKey: "s" });
  expect(keys(AppData.vDeviceMap)).toBe("2,3");
  notify("delVdevice", { masterDeviceKey: "l", vdeviceList: channels(5) });
  expect(keys(AppData.vDeviceMap), "a lamp has no channels").toBe("2,3");
  notify("updateVdevice", { masterDeviceKey: "s", vdeviceList: [{ vdeviceId: 6 }] });
  notify("delDevice", { deviceKey: "s" });
  expect(AppData.vDeviceMap.size, "deletes channels with their master, also if their records lack its key").toBe(0);
});

test("a meter has the same key in all notices", () => {
  notify("updateMeter", { type: 0, meterNo: "100", deviceKey: "m0", meterValue: "{}" });
  expect(AppData.meterMap.get("m0")).toMatchObject({ alias: "电表", meterValue: "{}" });
  expect(notify("addMeter", { type: 0, meterNo: "", deviceKey: "m1" })).toBe("deviceAdd device");
  notify("addMeter", { type: 1, meterNo: "102", deviceKey: "g" });
  expect(keys(AppData.meterMap)).toBe("m0,m1,102");
  notify("delMeter", { meterNo: "100", deviceKey: "m0" });
  notify("delMeter", { meterNo: "102", deviceKey: "g" });
  expect(keys(AppData.meterMap)).toBe("m1");
});

test("emits the events for router, errors, Bluetooth, forced logout, replacement and house", () => {
  const after = (payload: unknown, topic?: string): string => {
    events = [];
    send(payload, topic);
    return events.join(" ");
  };
  expect(after("any text", "u/g/routerg")).toBe("router");
  expect(after({ deviceKey: "l", function: { a: 1 } }, "router/x")).toBe("deviceState");
  expect(stateOf(AppData.deviceMap.get("l")!).function).toEqual({ a: 1 });
  expect(after({ cmd: "delDefence", data: { defenceId: 7 }, errorCode: "13" })).toBe("deviceState");
  expect(AppData.defenceMap.size).toBe(1);
  const found = { cmd: "reportSearchResult", data: { bleDevices: [{ aid: "1" }] }, errorCode: 0 };
  expect(after(found, "u/g/g")).toBe("bleSocketGateway");
  expect(after({ cmd: "reportSearchResult", data: { bleDevices: [] } }, "u/g/g")).toBe("");
  expect(after({ cmd: "searchBleDevice" }, "u/g/g")).toBe("");
  expect(after({ cmd: "logout" })).toBe("localControlTCPClose");
  expect(after({ cmd: "replaceDevice", deviceKey: "l", data: { resultCode: 0 } })).toBe("deviceGatewayReplace");
  expect(after({ cmd: "updateHouse", data: { houseId: 5, name: "x" } })).toBe("houseInfoUpdate");
  expect(after({ cmd: "updateHouse", data: { houseId: 5, name: {} } }), "an invalid name").toBe("");
  expect(after({ cmd: "toString", data: {} })).toBe("");
  expect(after({ sno: "1", errorCode: 0 }, "u/g/l"), "a reply without a device key").toBe("deviceState");
  expect(after({ sno: 0, deviceKey: "l" }, "u/g/l"), "a report without a serial number").toBe("deviceState");
});

test("replays messages that arrived during a load, also for two simultaneous loads", () => {
  const first = bufferMessages();
  send({ deviceKey: "l", function: { diming: 9 } }, "u/g/l");
  const second = bufferMessages();
  notify("addVRVdevice", { vdeviceId: 4, masterDeviceKey: "s" });
  notify("delDefence", { defenceId: 7 });
  send({ cmd: "logout" });
  load();
  events = [];
  first.replay();
  expect(events).toEqual(["deviceState", "vdeviceChange", "vdevice", "defence"]);
  expect(stateOf(AppData.deviceMap.get("l")!).function).toEqual({ diming: 9 });
  load();
  second.replay();
  second.replay();
  expect(stateOf(AppData.deviceMap.get("l")!).function, "the second load started after this report").toEqual({});
  expect(keys(AppData.vDeviceMap)).toBe("1,2,4");
  expect(AppData.defenceMap.size).toBe(0);
  const third = bufferMessages();
  notify("delScene", { sceneId: 3 });
  third.drop();
  load();
  third.replay();
  expect(AppData.sceneMap.size).toBe(0);
});

const COMMANDS =
  "updateDefence addDefence updateDefenceState updateDefenceListState delDefence addScene updateScene updateSceneRoom " +
  "delScene addRoom updateRoom delRoomNew gatewayBinding updateGateway intercomSmartSceneSet gatewayUnbinding addDevice " +
  "updateDevice updateSmartLock delDevice addMeter updateMeter delMeter addVdevice addVRVdevice delVRVdevice " +
  "updateVdeviceName updateHouse replaceDevice logout";

/** A record that is valid for every command. */
const data: Fields = { deviceKey: "s", sn: SN.fourInchGateway, alias: "a", stateInfo: "{}", roomId: 1, offline: true };
Object.assign(data, { defenceId: 7, sceneId: 3, houseId: 5, meterNo: "1", vdeviceId: 1, masterDeviceKey: "s" });
Object.assign(data, { sensorList: [{}], actionList: [{}], vdeviceList: channels(1, 6), vDeviceList: channels(1) });
const more = { deviceKey: "l", masterDeviceKey: "s", defenceList: [{ defenceId: 7, defenceState: "x" }] };
const metadata = { softwareVersion: "1", version_collection: [{ type: "A", version: "1" }] };
const samples = [
  ...COMMANDS.split(" ").map((cmd) => [SYNC, { data, cmd, ...more }]),
  ...["g", "i", "s", "l"].map((deviceKey) => [
    "u/g/x",
    { deviceKey, function: { a: 1 }, alarm: {}, sno: "1", metadata },
  ]),
] as [string, Fields][];

/** A valid message in which one value, at any depth, was replaced. */
const spoilt = fc
  .tuple(fc.constantFrom(...samples), fc.nat(45), fc.jsonValue({ maxDepth: 2 }))
  .map(([[topic, sample], place, other]) => {
    let count = 0;
    return { topic, data: JSON.stringify(sample, (_name, value) => (count++ === place ? other : value)) };
  });
const anything = fc.record({
  topic: fc.constantFrom(SYNC, "u/g/l", "u/routerg"),
  data: fc.oneof(fc.json(), fc.string()),
});

test("handles or drops any message completely, and then handles the next one", () => {
  const log = vi.spyOn(console, "debug").mockImplementation(() => {});
  const model = () =>
    deepCopy([AppData.deviceMap, AppData.gatewayMap, AppData.vDeviceMap, AppData.defenceMap].map((map) => [...map]));
  const property = fc.property(fc.oneof(spoilt, anything), (message) => {
    load();
    log.mockClear();
    const before = model();
    messageSync(message);
    const lines = log.mock.calls.map(([line]) => line).filter((line) => line.startsWith("message"));
    if (lines.length) expect([lines, model()]).toEqual([["message dropped"], before]);
    for (const device of [...AppData.deviceMap.values(), ...AppData.gatewayMap.values()]) {
      const { alias, sn, stateInfo, vdeviceList } = device;
      for (const text of [alias, sn, stateInfo]) expect(typeof (text ?? "")).toBe("string");
      expect(Array.isArray(vdeviceList ?? [])).toBe(true);
    }
    notify("addDevice", { deviceKey: "next", sn: SN.lamp });
    send({ deviceKey: "next", function: { diming: 1 } }, "u/g/next");
    expect(stateOf(AppData.deviceMap.get("next")!).function).toEqual({ diming: 1 });
  });
  fc.assert(property, { numRuns: 1000 });
  log.mockRestore();
});
