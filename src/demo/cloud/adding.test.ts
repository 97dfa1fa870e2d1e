import { afterEach, beforeEach, expect, test, vi } from "vitest";
import type { Fields } from "#app/base/records";
import { newDevices } from "../house/newDevices";
import { showcaseHouse } from "../house/showcaseHouse";
import {
  accounts,
  callCloud,
  createTestHouse,
  deviceKeyOf,
  findByName,
  home,
  homes,
  loadedRecord,
  loadHouse,
  takeNotices,
} from "./testCloud";

beforeEach(() => createTestHouse());
afterEach(() => vi.useRealTimers());

const { gateway, diraruGateway, socketBle10A } = newDevices;
const { dimingLamp: dimmer, twoTouchSwitchLampControl: twoChannelSwitch } = newDevices;
const { socketWiFi10A: wifiSocket, smoke: smokeAlarm } = newDevices;
const behind = { gatewayDeviceKey: "10000002", houseId: 1, roomId: 104, channel: "plc", firm: null, flag: null };

/** Looks up a device by its code and adds it, as the app does. */
function add(label: Fields, more: Fields = {}): Fields {
  const { code: _code, typeName: alias, ...known } = callCloud("POST device/getdeviceinfo", label);
  return callCloud("PUT device/add", { ...behind, ...label, ...known, alias, ...more });
}

test.each([
  ["a lamp", dimmer, { switch_ch1: true }, { diming: 50 }],
  ["a switch of two channels", twoChannelSwitch, { switch_ch2: true }, { switch_ch1: false }],
  ["a socket in the Wi-Fi", wifiSocket, { switch_ch1: false }, {}],
  ["a smoke alarm", smokeAlarm, { trig: true }, {}],
])("%s can be added, executes a command and reports its state", (_, label, command, rest) => {
  homes.networked.add(label.deviceKey);
  expect(add(label)["code"]).toBe("0");
  const [{ cmd, data }, ...more] = takeNotices();
  expect([cmd, more]).toEqual(["addDevice", []]);
  expect(data).toMatchObject({ ...label, roomId: 104, commonFlag: 1 });
  expect(loadedRecord("deviceKey", label.deviceKey)).toEqual(data);

  const { deviceKey, gatewayDeviceKey } = data;
  home.receive(
    `${gatewayDeviceKey}/${deviceKey}/command`,
    JSON.stringify({ cmd: "write", sno: "1", function: command }),
  );
  expect(takeNotices()).toMatchObject([{ deviceKey, sno: "1", errorCode: 0, function: command }]);
  expect(home.house.devices.get(deviceKey)!.state.function).toMatchObject({ ...command, ...rest });

  // Wi-Fi devices can be added again, because the first attempt may have failed to join the network.
  expect(add(label)["code"]).toBe(label.aid ? "2008" : "0");
  callCloud("PUT device/delete", { deviceKey });
  expect(add(label)["code"]).toBe("0");
});

test("adding a switch adds its channels; adding a Wi-Fi device returns its broker login", () => {
  add(twoChannelSwitch);
  const [{ data }] = takeNotices();
  expect(data.vdeviceList.map(({ channel, roomId }: Fields) => [channel, roomId])).toEqual([
    [1, 104],
    [2, 104],
  ]);
  const { brokerURL, brokerName, brokerPassword } = JSON.parse(add(wifiSocket)["brokerInfo"]);
  expect(brokerURL).toBe("tcp://127.0.0.1:1883");
  expect(accounts.domainOf(brokerName, brokerPassword)).toBe(accounts.demo.domain);
});

test("a new device and a new gateway replace old ones", async () => {
  const lamp = deviceKeyOf("客厅吊灯");
  add(dimmer, { flag: 1 });
  const { sn } = callCloud("POST device/getdeviceinfo", { deviceKey: gateway.deviceKey });
  expect(callCloud("PUT device/binding", { sn, houseId: 1, alias: "新网关", flag: 1 })["code"]).toBe("0");
  const [, { cmd, data }] = takeNotices();
  expect([cmd, data]).toMatchObject(["gatewayBinding", { ...gateway, alias: "新网关" }]);
  expect(loadHouse()["gatewayList"][5]).toEqual(data);

  const replace = (what: string, olddevicekey: string, { deviceKey }: Fields) =>
    callCloud(`POST ${what}/replacement`, {}, { olddevicekey, newdevicekey: deviceKey, flag: "0" })["code"];
  expect([replace("device", lamp, dimmer), replace("gateway", "10000002", gateway)]).toEqual(["0", "0"]);
  await vi.advanceTimersByTimeAsync(5000);
  expect(takeNotices().map(({ data: { resultCode } }) => resultCode)).toEqual([0, 0]);
  expect([deviceKeyOf("客厅吊灯"), findByName("书房台灯")["gatewayDeviceKey"]]).toEqual([
    dimmer.deviceKey,
    gateway.deviceKey,
  ]);
});

test("adding a Wi-Fi device again changes its name and room, and returns its broker login again", () => {
  add(wifiSocket);
  expect(loadedRecord("deviceKey", wifiSocket.deviceKey)).toMatchObject({ offline: true, roomId: 104 });
  expect(add(wifiSocket, { alias: "风扇", roomId: 102 })["brokerInfo"]).toContain("brokerPassword");
  expect(takeNotices()[1]).toMatchObject({ cmd: "addDevice", data: { alias: "风扇", roomId: 102 } });
});

test("a smart gateway can be bound only after it has joined the network", () => {
  const bind = () => callCloud("PUT device/binding", { sn: diraruGateway.sn, houseId: 1, alias: "新网关" })["code"];
  expect(bind()).toBe("6045");
  homes.networked.add(diraruGateway.deviceKey);
  expect(bind()).toBe("0");
});

test("a Bluetooth gateway finds sockets without an owner, which require their password", async () => {
  const search = async () => {
    home.receive("10000004/10000004/command", JSON.stringify({ cmd: "searchBleDevice" }));
    await vi.advanceTimersByTimeAsync(3000);
    return takeNotices().find(({ cmd }) => cmd === "reportSearchResult")!["data"].bleDevices;
  };
  const { aid } = socketBle10A;
  expect(await search()).toEqual([{ aid }, { aid: newDevices.socketBle16A.aid }]);
  const joins = { gatewayDeviceKey: "10000004", channel: "ble" };
  expect(add(socketBle10A, { ...joins, password: "9" })["code"]).toBe("6003");
  expect(add(socketBle10A, { ...joins, password: "0" })["code"]).toBe("0");
  expect(await search()).toEqual([{ aid: newDevices.socketBle16A.aid }]);
});

test("a camera that replaces another one keeps its own code", async () => {
  const camera = (serial: string, code: string) => {
    const deviceKey = `EscrowEzviz${serial}`;
    callCloud("PUT device/add", { ...behind, sn: deviceKey, deviceKey, alias: serial, channel: "wifi", code });
    return deviceKey;
  };
  const [olddevicekey, newdevicekey] = [camera("门口", "OLD"), camera("C2", "NEW")];
  callCloud("POST device/replacement", {}, { olddevicekey, newdevicekey, flag: "0" });
  await vi.advanceTimersByTimeAsync(5000);
  const { alias, stateInfo } = loadedRecord("deviceKey", newdevicekey)!;
  expect([alias, JSON.parse(stateInfo).configuration.code]).toEqual(["门口", "NEW"]);
});

test("the cloud accepts the serial numbers that a phone sends for cameras and music hosts", () => {
  const camera = { sn: "EscrowEzvizC1", deviceKey: "EscrowEzvizC1", icon: "SpearCamera_C6HN", code: "ABC" };
  const body = { ...behind, aid: "", password: "", alias: "新来的" };
  callCloud("PUT device/add", { ...body, ...camera, gatewayDeviceKey: "ezviz", channel: "wifi" });
  callCloud("PUT device/add", { ...body, sn: "BA-a1-b2", deviceKey: "a1-b2", channel: "wifi-w" });
  const [{ data: eye }, { data: host }] = takeNotices();
  expect([eye.gatewayDeviceKey, JSON.parse(eye.stateInfo).configuration]).toEqual([
    "ezviz",
    { icon: "SpearCamera_C6HN", code: "ABC" },
  ]);
  expect([host.gatewayDeviceKey, host.channel, host.vdeviceList]).toEqual(["10000002", "wifi-w", undefined]);
});

test("a meter can be added to a collector or a gateway, but each number only once", () => {
  createTestHouse(showcaseHouse);
  const collected = {
    roomId: 102,
    houseId: 1,
    meterAddress: "0042",
    meterName: "车库",
    deviceKey: deviceKeyOf("能源电表采集器"),
  };
  const own = { channel: "hplc", houseId: 1, roomId: 101, gatewayDeviceKey: "10000001", meterNo: "AB7", alias: "总表" };
  const codes = [collected, collected].map((body) => callCloud("POST config/meter/add", body)["code"]);
  expect([...codes, callCloud("PUT device/add", own)["code"]]).toEqual(["0", "2008", "0"]);
  const [first, second, ...more] = takeNotices();
  expect([first, second, more]).toMatchObject([
    { cmd: "addMeter", data: { type: 2, meterNo: "0042", alias: "车库", deviceKey: collected.deviceKey } },
    { cmd: "addMeter", data: { type: 1, meterNo: "AB7", alias: "总表", deviceKey: "10000001" } },
    [],
  ]);
  for (const { data } of [first, second]) expect(loadedRecord("meterNo", data.meterNo)).toEqual(data);
});

test("an indoor unit can be added to its air conditioner, executes a command, and can be deleted", () => {
  createTestHouse(showcaseHouse);
  const { deviceKey: masterDeviceKey, gatewayDeviceKey, vdeviceList } = findByName("空调暖通多联机网关");
  const unit = {
    masterDeviceKey,
    alias: "阁楼空调",
    type: "23",
    channel: "7",
    outdoorAddr: 0,
    roomId: 101,
    commonFlag: 1,
  };
  const { code, ...reply } = callCloud("PUT vdevice/vrvconfiguration", unit);
  expect([code, takeNotices()]).toEqual(["0", [{ cmd: "addVRVdevice", data: { ...reply, ...unit } }]]);
  expect(callCloud("PUT vdevice/vrvconfiguration", { ...unit, channel: 7 })["code"]).toBe("2008");

  const slave_status = [{ slave_addr: 7, slave_outdoor_addr: 0, slave_switch: true }];
  home.receive(`${gatewayDeviceKey}/${masterDeviceKey}/command`, JSON.stringify({ function: { slave_status } }));
  const state = { slave_mode: "wind", slave_speed: "low", slave_temperature: 25 };
  expect(takeNotices()[0]["function"].slave_status).toEqual([{ ...slave_status[0], ...state }]);

  const { vdeviceId } = reply as Fields;
  expect(callCloud("PUT vdevice/delvrvconfiguration", { masterDeviceKey, vdeviceId })["code"]).toBe("0");
  expect(takeNotices()).toMatchObject([{ cmd: "delVRVdevice", data: { masterDeviceKey, vdeviceId } }]);
  expect(loadedRecord("deviceKey", masterDeviceKey)!["vdeviceList"]).toEqual(vdeviceList);
});

test("a deleted key of a remote no longer works", () => {
  createTestHouse(showcaseHouse);
  const { masterDeviceKey: deviceKey, vdeviceId: id } = findByName("红外影音热水器");
  const press = () => callCloud("POST infrared/cmd/control", { id, keyCode: 0 });
  // The reply has its own `code` field.
  expect(press()["code"]).toBe("0");
  callCloud("POST infrared/cmd/delete", { deviceKey, id, idType: 2, keyCode: 0 });
  expect(press()["code"]).toBe("1");
});

test("saving the scenes of an indoor station replaces all of them", () => {
  createTestHouse(showcaseHouse);
  const deviceKey = "30000001";
  callCloud("PUT intercom/smartsceneset", { deviceKey, leaveHome: 502, goHome: 501 });
  callCloud("PUT intercom/smartsceneset", { deviceKey, goHome: 501 });
  expect(takeNotices().map(({ cmd, data: { leaveHome, goHome } }) => [cmd, leaveHome, goHome])).toEqual([
    ["intercomSmartSceneSet", 502, 501],
    ["intercomSmartSceneSet", undefined, 501],
  ]);
});

test("energy classes keep their order and can't be added twice", () => {
  const tag = (action: string, body = {}) => callCloud(`POST /authsec/electric/tag/${action}`, body);
  const codes = [
    tag("add", { tagList: ["厨房"] }),
    tag("add", { tagList: ["空调"] }),
    tag("update", { oldTag: "空调", newTag: "制冷" }),
    tag("update", { oldTag: "厨房", newTag: "制冷" }),
    tag("delete", { tagList: ["照明"] }),
    tag("delete", { tagList: [] }),
  ].map(({ code }) => code);
  expect([codes, tag("get")["tagList"]]).toEqual([
    ["0", "4000", "0", "4000", "0", "0"],
    ["制冷", "冰箱", "洗衣机", "厨房"],
  ]);
});
