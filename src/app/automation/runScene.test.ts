import { beforeEach, expect, test, vi } from "vitest";
import { addListener } from "#app/base/events";
import type { DefenceRecord, SceneRecord } from "#app/base/records";
import { paintToasts } from "#app/base/toast";
import { StartScene } from "#app/communication/requests/SceneRequests";
import { AppData } from "#app/model/AppData";
import { session } from "#app/model/session";
import { emptyHome } from "#app/testing/emptyHome";
import { runScene } from "./runScene";

vi.mock("#app/communication/requests/SceneRequests");

const zone = (defenceId: number, deviceKey: string): DefenceRecord => ({
  defenceId,
  alias: `z${defenceId}`,
  sensorList: [{ deviceKey, function: {} }],
});
const turns = (defenceId: string, defenceState: string) => ({ type: "defence", defenceId, defenceState });

const run = (...actionList: object[]) => runScene({ sceneId: 1, houseId: 1, actionList } as unknown as SceneRecord);

const said: string[] = [];
paintToasts((text) => said.push(`toast ${text}`));
addListener("told", (text) => said.push(text));

beforeEach(() => {
  vi.clearAllMocks();
  emptyHome();
  said.length = 0;
  AppData.deviceMap.set("door", { deviceKey: "door", alias: "大门" });
  AppData.deviceMap.set("window", { deviceKey: "window", alias: "窗", saysOffline: true });
  for (const own of [zone(1, "door"), zone(2, "window"), zone(3, "gone"), zone(4, "window")])
    AppData.defenceMap.set(String(own.defenceId), own);
});

test("the message after a scene names the sensor faults of the zones that it arms, and says once that zones were deleted", () => {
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
