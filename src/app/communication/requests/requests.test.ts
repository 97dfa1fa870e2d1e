import { beforeEach, expect, test, vi } from "vitest";
import { flags } from "#app/base/flags";
import { AppData } from "#app/model/AppData";
import { DataClassification } from "#app/model/modelLoading";
import { endSession } from "#app/model/session";
import { sent } from "#app/testing/httpFake";
import { InitDataAfterConnect } from "../sync/InitDataAfterConnect";
import { bufferMessages } from "../sync/messageSync";
import { COMMON_SEND_BUND, getDeviceBindStatus } from "./BindRequests";
import { deleteEzvizAlarmList } from "./CameraRequests";
import {
  addDevice,
  addInfraredVirtualDevice,
  bindGateway,
  deleteAlarmList,
  getAlarmList,
  getClassInfo,
  getDeviceInfo,
  getVirtualDeviceInfo,
  queryVdeviceUseDk,
  replaceDevice,
  updateDeviceRoom,
  updateSmartLockFunction,
} from "./DeviceRequests";
import { feedback, forgetPassword, getVerifyCode, verifycodeLogin } from "./FetchByAccount";
import { deleteRoom, updateRoom } from "./RoomRequests";
import { StartScene } from "./SceneRequests";
import { GetRoomScenceDevIdList } from "./SortRequests";

vi.mock(import("#app/base/debug"), () => ({ debug: vi.fn() }));
vi.mock(import("#app/platform/http"), () => import("#app/testing/httpFake"));
vi.mock(import("#app/model/modelLoading"), () => ({ DataClassification: vi.fn() }));
vi.mock(import("../sync/messageSync"), () => ({ bufferMessages: vi.fn() }));

const ok = vi.fn();
const fail = vi.fn();

beforeEach(() => {
  sent.length = 0;
  vi.clearAllMocks();
  Object.assign(AppData, { token: "t", userId: 7, houseId: undefined, password: "old" });
});

const standard = ["token", "transactionId", "userId"];
const paging = ["pageNum", "pageSize", ...standard];

test.each<[send: () => void, order: string, headers: string[], body?: unknown]>([
  [() => getAlarmList(1, 10, undefined, ok, fail), "PUT /authsec/user/alarminfo/getlist/", paging, {}],
  [() => getAlarmList(1, 10, "", ok, fail), "PUT /authsec/user/alarminfo/getlist/", paging, {}],
  [() => getAlarmList(1, 10, "ABC", ok, fail), "GET /authsec/user/alarminfo/ABC", paging],
  [() => getAlarmList(1, 10, "../a?b", ok, fail), "GET /authsec/user/alarminfo/..%2Fa%3Fb", paging],
  [
    () => queryVdeviceUseDk({ masterDeviceKey: "M" }, ok, fail),
    "PUT /authsec/user/vdevice/get",
    standard,
    { masterDeviceKey: "M" },
  ],
  [
    () => getVirtualDeviceInfo({ virtualDeviceId: 7 }, ok, fail),
    "POST /authsec/user/vdevice/select2",
    standard,
    { virtualDeviceId: 7 },
  ],
  [
    () => getDeviceInfo({ aid: "A", deviceKey: "K" }, ok, fail),
    "POST /authsec/user/device/getdeviceinfo",
    standard,
    { aid: "A" },
  ],
  [
    () => getDeviceInfo({ aid: "", deviceKey: "K" }, ok, fail),
    "POST /authsec/user/device/getdeviceinfo",
    standard,
    { deviceKey: "K" },
  ],
  [
    () => bindGateway({ sn: "S", houseId: 1, alias: "a", flag: 1, offline: true } as never, ok, fail),
    "PUT /authsec/user/device/binding",
    standard,
    { sn: "S", houseId: 1, alias: "a", flag: 1 },
  ],
  [
    () => replaceDevice("old", "new", "0", "", ok, fail),
    "POST /authsec/user/device/replacement",
    ["flag", "newDeviceKey", "oldDeviceKey", "replaceId", ...standard],
  ],
  [
    () => updateSmartLockFunction("L", [{ user_no: 1 }], ok, fail),
    "PUT /authsec/user/device/smartlock/update",
    ["deviceKey", ...standard],
    { userList: [{ user_no: 1 }] },
  ],
  [() => getClassInfo({ a: 1 }, ok, fail), "POST /authsec/electric/tag/get", standard],
  [() => deleteAlarmList(ok, fail), "DELETE /authsec/user/alarminfo/delete", ["token", "userId"]],
  [
    () => deleteEzvizAlarmList("K", ok, fail),
    "DELETE /authsec/user/alarminfo/delete",
    ["deviceKey", "token", "userId"],
  ],
  [
    () => updateDeviceRoom({ deviceKey: "K", roomId: 2 }, ok, fail),
    "PUT /authsec/user/device/switchroom",
    ["token", "userId"],
    { deviceKey: "K", roomId: 2 },
  ],
  [
    () => updateRoom({ roomId: 2, roomName: "a", imageId: -1, status: "1" } as never, ok, fail),
    "PUT /authsec/user/room/update",
    standard,
    { roomId: 2, imageId: -1, roomName: "a" },
  ],
  [
    () => deleteRoom({ houseId: 1, roomId: 2 }, ok, fail),
    "PUT /authsec/user/room/new/delete",
    standard,
    { houseId: 1, roomId: 2 },
  ],
  [
    () => StartScene({ houseId: 1, sceneId: 2, sceneName: "a" } as never, ok, fail),
    "PUT /authsec/user/smartscene/onclick",
    standard,
    { houseId: 1, sceneId: 2 },
  ],
  [() => GetRoomScenceDevIdList(ok, fail), "GET /authsec/user/common/list", standard],
  [() => getVerifyCode({ a: 1 }, ok, fail), "POST /noauth/user/verifyMobile", ["transactionId"], { a: 1 }],
  [() => forgetPassword({ a: 1 }, ok, fail), "PUT /authsec/user", ["transactionId"], { a: 1 }],
  [
    () => COMMON_SEND_BUND("a@b.c", "1234", ok, fail),
    "POST /authsec/user/binding",
    standard,
    { bindWay: "a@b.c", code: "1234" },
  ],
  [() => getDeviceBindStatus("K", ok, fail), "POST /authsec/user/device/account", standard, { deviceKey: "K" }],
  [() => feedback({ a: 1 }, ok, fail), "POST /noauth/category/feedback/add", ["token", "transactionId"], { a: 1 }],
])("%s sends %s", (send, order, headers, body) => {
  send();
  const [call] = sent;
  expect(`${call.method} ${new URL(call.url).pathname}`).toBe(order);
  expect(Object.keys(call.headers).sort()).toEqual(body ? ["content-type", ...headers] : headers);
  expect(call.body && JSON.parse(call.body)).toEqual(body);
  call.answer(undefined, { reply: 1 });
  call.break();
  expect(ok).toHaveBeenCalledWith(expect.objectContaining({ reply: 1 }));
  expect(fail).toHaveBeenCalledWith("网络请求失败");
});

test("if the reply was lost, a new device is treated as added once it is in the home, an old one isn't", () => {
  const add = (deviceKey: string) => addDevice({ deviceKey, alias: "a" }, ok, fail);
  const taken = () => sent.at(-1)!.answer({ resultcode: "2008" });
  AppData.deviceMap.set("old", { deviceKey: "old" });
  add("old");
  sent.at(-1)!.break();
  add("old");
  taken();
  add("new");
  taken();
  add("new");
  sent.at(-1)!.break();
  const refusals = ["网络请求失败", "设备已被绑定", "设备已被绑定", "网络请求失败"];
  expect([fail.mock.calls.flat(), ok.mock.calls]).toEqual([refusals, []]);
  AppData.deviceMap.set("new", { deviceKey: "new", alias: "a" });
  add("new");
  expect([fail.mock.calls.length, ok.mock.calls]).toEqual([4, [[{ deviceKey: "new", alias: "a" }]]]);
});

test("if the reply was lost, a new remote isn't added twice, but updated to the last selection", () => {
  const remote = { masterDeviceKey: "m", channel: 3, type: "62" };
  const add = (codeSet: number) => addInfraredVirtualDevice({ ...remote, remoteIndexId: codeSet }, ok, fail);
  const arrives = (vdeviceId: number) =>
    AppData.vDeviceMap.set("m3", { ...remote, channel: "3", type: 62, vdeviceId, id: vdeviceId });
  const added = () => [sent.length, ok.mock.calls.map(([{ id }]) => id)];
  add(17);
  sent.at(-1)!.break();
  arrives(5);
  add(18);
  expect(sent.at(-1)!.url).toMatch(/vdevice\/update2$/);
  expect(JSON.parse(sent.at(-1)!.body!)).toEqual({ vdeviceList: [{ ...remote, remoteIndexId: 18, id: 5 }] });
  sent.at(-1)!.answer();
  expect(added()).toEqual([2, [5]]);
  AppData.vDeviceMap.clear();
  add(17);
  arrives(6);
  sent.at(-1)!.break();
  expect([added(), fail.mock.calls.length]).toEqual([[3, [5, 6]], 1]);
});

const reply = { id: 8, token: "t8", userName: "me", brokerName: "b", brokerPassword: "p", domain: "d", wechat: "138" };

test.each([
  ["username", { username: "me", password: "s" }, "s"],
  ["email", { email: "me", password: "s" }, "s"],
  ["wechat", { wechat: "me", password: "s" }, "s"],
  ["code", { wechat: "me", code: "s" }, ""],
] as const)("sends and stores a login by %s", (type, proof, password) => {
  verifycodeLogin(type, "me", "s", ok, fail);
  expect(Object.keys(sent[0].headers)).toEqual(["content-type", "transactionId"]);
  const app = { appName: "Vornakit家庭", appVersion: "2.6.0", appType: 1 };
  expect(JSON.parse(sent[0].body!)).toEqual({ type, ...proof, ...app });
  sent[0].answer(undefined, reply);
  expect(AppData).toMatchObject({ userId: 8, token: "t8", domain: "d", loginAccount: "me", userName: "me", password });
  expect(ok.mock.calls).toEqual([[{ brokerName: "b", brokerPassword: "p" }]]);
});

test("a login fails if the reply has no access to the broker", () => {
  verifycodeLogin("username", "me", "s", ok, fail);
  sent[0].answer();
  expect(fail.mock.calls).toEqual([["失败，请重试"]]);
  expect([ok.mock.calls.length, AppData.password]).toEqual([0, "old"]);
});

test("each load replays the messages since its start, or drops them after a failure or a logout", () => {
  const log: string[] = [];
  let loads = 0;
  vi.mocked(bufferMessages).mockImplementation(() => {
    const load = ++loads;
    return { replay: () => log.push(`replay ${load}`), drop: () => log.push(`drop ${load}`) };
  });
  vi.mocked(DataClassification).mockImplementation((houses) => log.push(`model ${JSON.stringify(houses)}`));
  for (let load = 0; load < 8; load++) InitDataAfterConnect(() => log.push("ok"), fail);
  expect(sent[0].headers["version"]).toBe("IOS_1.2.23");
  const room = { roomId: 1, deviceList: [null, { deviceKey: "a", sn: 3 }, { deviceKey: "b" }], meterList: 3 };
  sent[1].answer(undefined, { houseList: [null, { houseId: "", roomList: [3, {}, room] }] });
  expect(flags.__loginWay__).toBe("internet");
  const home = '[{"houseId":"","roomList":[{"roomId":1,"deviceList":[{"deviceKey":"b"}],"meterList":[]}]}]';
  expect(log.splice(0)).toEqual([`model ${home}`, "replay 2", "ok"]);
  // A reply to an earlier request is stale.
  sent[0].answer(undefined, { houseList: [{ houseId: 1 }] });
  sent[2].answer(undefined, { houseList: [] });
  expect(log.splice(0)).toEqual(["drop 1", "ok", "model []", "replay 3", "ok"]);
  // No request could contain the id "家", because headers are ASCII.
  for (const [place, reply] of [null, {}, { houseList: [3, { houseId: "家" }] }].entries())
    sent[3 + place].answer(undefined, reply);
  sent[6].break();
  endSession();
  sent[7].answer(undefined, { houseList: [{ houseId: 1 }] });
  expect(log).toEqual(["drop 4", "drop 5", "drop 6", "drop 7", "drop 8"]);
  expect(fail.mock.calls.flat()).toEqual(["失败，请重试", "失败，请重试", "失败，请重试", "网络请求失败"]);
});
