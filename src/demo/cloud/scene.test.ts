import { afterEach, beforeEach, expect, test, vi } from "vitest";
import type { Fields } from "#app/base/records";
import { showcaseHouse } from "../house/showcaseHouse";
import {
  callCloud,
  createTestHouse,
  deviceKeyOf,
  findByName,
  home,
  loadedRecord,
  loadHouse,
  takeNotices,
} from "./testCloud";

beforeEach(() => createTestHouse());
afterEach(() => vi.useRealTimers());

const write = (device: string, given: Fields, more: Fields = {}) => ({
  ...{ sort: "0", type: "controlDevice", deviceKey: deviceKeyOf(device), cmd: "write", function: given },
  ...more,
});
const click = { type: "click" };
const scene = (more: Fields = {}) => ({
  ...{ houseId: 1, alias: "早安", imageId: 3, flag: 0, triggerList: [click], sendType: 0, type: "0", commonFlag: 1 },
  actionList: [{ type: "defence", defenceId: "701", defenceState: "enable" }],
  ...more,
});
const time = { type: "timing", time: "0 30 07 ? * 2,3,4,5,6", status: "start" };
const linkage = (more: Fields = {}) => {
  const { triggerList: _, imageId: __, commonFlag: ___, ...rest } = scene();
  const expression = [{ relationship: "or", category: "time", expression: [time] }];
  return { ...rest, flag: 1, mode: 1, triggerListV2: { relationship: "or", expression }, ...more };
};
const commonScenes = () =>
  callCloud("GET common/list")["commonList"].flatMap(({ type, keyword }: Fields) => (type === 3 ? [keyword] : []));
/** Returns the record of the only notice, which must have this `cmd`. */
const noticeData = (cmd: string): Fields => {
  const [{ data, ...notice }, ...more] = takeNotices();
  expect([notice, more]).toEqual([{ cmd }, []]);
  return data;
};

test("a scene can be added, replaced as a whole and deleted, and the phones get each record", () => {
  const given = scene({ roomId: "103", commonFlag: 2, triggerList: [time, click] });
  expect(callCloud("POST smartscene/add", given)["code"]).toBe("0");
  const added = noticeData("addScene");
  const { sceneId } = added;
  expect(added).toEqual({ ...given, roomId: 103, state: "enable", sceneId: expect.any(Number) });
  expect([loadedRecord("sceneId", sceneId), commonScenes().at(-1)]).toEqual([added, sceneId]);

  const next = scene({ sceneId: String(sceneId), alias: "起床", state: "enable" });
  expect(callCloud("PUT smartscene/update", next)["code"]).toBe("0");
  const updated = noticeData("updateScene");
  expect(updated).toEqual({ ...next, sceneId });
  expect([loadedRecord("sceneId", sceneId), commonScenes().includes(sceneId)]).toEqual([updated, false]);

  expect(callCloud("PUT smartscene/delete", { sceneId })["code"]).toBe("0");
  expect(noticeData("delScene")).toEqual(updated);
  expect(loadedRecord("sceneId", sceneId)).toBeUndefined();
  expect(["delete", "onclick"].map((path) => callCloud(`PUT smartscene/${path}`, { sceneId })["code"])).toEqual([
    "7001",
    "7001",
  ]);
});

test("linkages have separate requests, but both `updateState` requests enable and disable every linkage, even old ones", () => {
  expect(callCloud("POST smartscene/v2/add", linkage())["code"]).toBe("0");
  const { sceneId } = noticeData("addScene");
  const off = { sceneMap: [{ sceneId, sceneState: "disable" }] };
  const codes = [
    callCloud("PUT smartscene/update", scene({ sceneId })),
    callCloud("PUT smartscene/v2/update", linkage({ sceneId: 501 })),
    callCloud("POST smartscene/add", linkage()),
    callCloud("POST smartscene/v2/add", scene()),
  ];
  expect([codes.map(({ code }) => code), takeNotices()]).toEqual([["7001", "7001", "4000", "4000"], []]);
  expect(callCloud("PUT smartscene/v2/updateState", off)["code"]).toBe("0");
  expect(noticeData("updateScene")).toEqual({ ...linkage(), state: "disable", sceneId });

  const old = loadHouse()["sceneList"].find(({ flag, triggerList }: Fields) => flag === 1 && triggerList);
  for (const [path, sceneState] of [
    ["v2/updateState", "enable"],
    ["updateState", "disable"],
  ]) {
    callCloud(`PUT smartscene/${path}`, { sceneMap: [{ sceneId: old["sceneId"], sceneState }] });
    expect(noticeData("updateScene")).toEqual({ ...old, state: sceneState });
  }
  callCloud("PUT smartscene/v2/update", linkage({ sceneId: old["sceneId"], state: "disable" }));
  expect(noticeData("updateScene")).toEqual({ ...linkage(), state: "disable", sceneId: old["sceneId"] });
});

test("a scene executes its actions in order and skips deleted and offline devices", async () => {
  createTestHouse(showcaseHouse);
  const [on, heater] = [{ switch_ch1: true }, findByName("红外影音热水器")];
  const [motion, , smoke] = loadHouse()["defenceList"];
  const zone = ({ defenceId }: Fields, defenceState: string) => ({
    sort: "0",
    type: "defence",
    defenceId,
    defenceState,
  });
  const music = { recvId: "2".repeat(20), sendId: "f".repeat(20), switch_ch: true };
  const song = { ...music, cmd: "PlayLocalMusic", channel: 1, arg: {} };
  const press = { id: heater["vdeviceId"], controlType: 2, keyCode: 0 };
  findByName("窗帘开合帘")["offline"] = true;
  const actionList = [
    write("红外影音背景音乐", song, { sort: "1" }),
    write("红外影音背景音乐", { ...music, cmd: "SetDevStat", arg: { devStat: "open" } }, { delay: 2 }),
    write("窗帘开合帘", { curtain_percent: 50 }),
    { ...write("窗帘开合帘", on), deviceKey: "1" },
    write("空调暖通多联机网关", { slave_status: [{ slave_addr: 2, slave_outdoor_addr: 1, slave_switch: true }] }),
    write("照明四路开关执行器CT", { channel_collection: [{ channel: 3, switch: true }] }),
    write("红外影音热水器", press, { type: "controlInfrared", deviceKey: heater["masterDeviceKey"] }),
    zone(motion, "enable"),
    zone(smoke, "disable"),
    zone({ defenceId: "9" }, "enable"),
  ];
  callCloud("POST smartscene/add", scene({ actionList }));
  const { sceneId } = noticeData("addScene");
  callCloud("PUT smartscene/onclick", { houseId: 1, sceneId });
  expect(takeNotices()).toEqual([
    {
      deviceKey: deviceKeyOf("空调暖通多联机网关"),
      function: { slave_status: [expect.objectContaining({ slave_addr: 2, slave_switch: true })] },
    },
    {
      deviceKey: deviceKeyOf("照明四路开关执行器CT"),
      function: { channel_collection: [1, 2, 3, 4].map((channel) => ({ channel, switch: channel === 3 })) },
    },
    { cmd: "updateDefence", data: { ...motion, state: "enable" } },
  ]);
  expect(JSON.parse(callCloud("POST vdevice/select2", { virtualDeviceId: press.id })["status"])["acPower"]).toBe(0);
  expect(loadHouse()["defenceList"].map(({ state }: Fields) => state)).toEqual(["enable", "disable", "enable"]);

  await vi.advanceTimersByTimeAsync(2000);
  const playing = { channel_collection: [0, 1].map((channel) => ({ channel, switch: true })) };
  expect(takeNotices().map((report) => report["function"])).toEqual([playing, playing]);
});

test("scenes that run each other come to an end", () => {
  const [first, second] = [501, 502].map((sceneId) => home.house.scenes.get(String(sceneId))!);
  first["actionList"] = [{ type: "smartScene", sceneId: "502" }];
  second["actionList"] = [{ type: "smartScene", sceneId: "501" }, write("主卧吸顶灯", { switch_ch1: true })];
  home.run(first);
  expect(takeNotices()).toHaveLength(1);
});
