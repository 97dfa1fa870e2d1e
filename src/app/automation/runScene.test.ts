import { beforeEach, expect, test, vi } from "vitest";
import { addListener } from "#app/base/events";
import type { DefenceRecord, SceneRecord } from "#app/base/records";
import { setToastRenderer } from "#app/base/toast";
import { StartScene } from "#app/communication/requests/SceneRequests";
import { InitDataAfterConnect } from "#app/communication/sync/InitDataAfterConnect";
import { AppData } from "#app/model/AppData";
import { session } from "#app/model/session";
import { logInToEmptyHome } from "#app/testing/logInToEmptyHome";
import { runScene } from "./runScene";

vi.mock(import("#app/communication/requests/SceneRequests"));
vi.mock(import("#app/communication/sync/InitDataAfterConnect"));

const zone = (defenceId: number, deviceKey: string): DefenceRecord => ({
  defenceId,
  alias: `z${defenceId}`,
  sensorList: [{ deviceKey, function: {} }],
});
const turns = (defenceId: string, defenceState: string) => ({ type: "defence", defenceId, defenceState });

const run = (...actionList: object[]) => runScene({ sceneId: 1, houseId: 1, actionList } as unknown as SceneRecord);

const said: string[] = [];
setToastRenderer((text) => said.push(`toast ${text}`));
addListener("messageDialog", (text) => said.push(text));

beforeEach(() => {
  vi.clearAllMocks();
  logInToEmptyHome();
  said.length = 0;
  AppData.deviceMap.set("door", { deviceKey: "door", alias: "大门" });
  AppData.deviceMap.set("window", { deviceKey: "window", alias: "窗", saysOffline: true });
  for (const own of [zone(1, "door"), zone(2, "window"), zone(3, "gone"), zone(4, "window")])
    AppData.defenceMap.set(String(own.defenceId), own);
});

test("the message after a scene contains the sensor problems of the zones that it arms, and mentions deleted zones once", () => {
  vi.mocked(StartScene).mockImplementation((_scene, ok) => ok({}));
  run(turns("1", "enable"), turns("4", "disable"));
  run(turns("1", "enable"), turns("2", "enable"), turns("3", "enable"));
  run(turns("1", "enable"), turns("8", "enable"), turns("9", "enable"));
  // The zone that replaced the deleted one may still be armed.
  run(turns("9", "disable"));
  session.outdated = true;
  run(turns("9", "enable"));
  expect(said).toEqual([
    "toast 执行成功",
    "执行成功\n\n防区 'z2' 窗不在线，请检查电源和网络是否已连接\n\n防区 'z3' 请添加触发条件",
    "执行成功\n\n有防区已被删除",
    "执行成功\n\n有防区已被删除",
    "toast 执行成功",
  ]);
});

/** The states of zones 1 and 2; `undefined` for a deleted zone. */
type States = [first?: string, second?: string];

function setZones(states: States): void {
  for (const id of [1, 2]) {
    const state = states[id - 1];
    if (state) AppData.defenceMap.set(String(id), { ...zone(id, "door"), state });
    else AppData.defenceMap.delete(String(id));
  }
}

const [ON, OFF, LOST] = ["enable", "disable", "网络请求失败"];
const usual = { failure: LOST, isLoaded: true, outdated: false };
const [DONE, FAILED] = ["toast 执行成功", "toast 执行失败"];

test.each<[name: string, before: States, after: States, text: string, more?: Partial<typeof usual>]>([
  ["both zones are armed now", [OFF, OFF], [ON, ON], DONE],
  ["one zone was armed before", [ON, OFF], [ON, ON], DONE],
  ["one zone is armed, the other deleted", [OFF, OFF], [ON], "执行成功\n\n有防区已被删除"],
  ["one zone is still disarmed", [OFF, OFF], [ON, OFF], FAILED],
  ["both zones were armed before", [ON, ON], [ON, ON], FAILED],
  ["both zones are deleted", [OFF, OFF], [], FAILED],
  ["the states before are unknown", [OFF, OFF], [ON, ON], FAILED, { outdated: true }],
  ["the cloud rejected the request", [OFF, OFF], [ON, ON], FAILED, { failure: "busy" }],
  ["the home can't be loaded", [OFF, OFF], [OFF, OFF], FAILED, { isLoaded: false }],
  ["the home can't be loaded, but notices arrived", [OFF, OFF], [ON, ON], DONE, { isLoaded: false }],
])("after a failed request, the zones show whether the scene was executed: %s", (_, before, after, text, more) => {
  const { failure, isLoaded, outdated } = { ...usual, ...more };
  setZones(before);
  session.outdated = outdated;
  vi.mocked(StartScene).mockImplementation((_scene, _ok, fail) => fail(failure));
  vi.mocked(InitDataAfterConnect).mockImplementation((ok, fail) => {
    setZones(after);
    if (isLoaded) ok({});
    else fail(LOST);
  });
  run(turns("1", "enable"), turns("2", "enable"));
  expect(said).toEqual([text]);
});

test("if the reply for a linkage that runs a scene is lost, the zones of that scene show whether it was executed", () => {
  const scenes: [sceneId: string, ...actions: object[]][] = [
    ["2", turns("2", "enable"), turns("9", "enable"), { type: "smartScene", sceneId: "3" }],
    // Two scenes that run each other.
    ["3", { type: "smartScene", sceneId: "2" }],
  ];
  for (const [sceneId, ...actionList] of scenes)
    AppData.sceneMap.set(sceneId, { sceneId, actionList } as unknown as SceneRecord);
  vi.mocked(StartScene).mockImplementation((_scene, _ok, fail) => fail(LOST));
  vi.mocked(InitDataAfterConnect).mockImplementation((ok) => {
    AppData.defenceMap.get("2")!.state = ON;
    ok({});
  });
  run({ type: "smartScene", sceneId: "2" });
  expect(said).toEqual(["执行成功\n\n有防区已被删除\n\n防区 'z2' 窗不在线，请检查电源和网络是否已连接"]);
});
