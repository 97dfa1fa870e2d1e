import { expect, test, vi } from "vitest";
import { addListener } from "#app/base/events";
import { flags } from "#app/base/flags";
import type { DefenceRecord, SceneRecord } from "#app/base/records";
import { paintToasts } from "#app/base/toast";
import { StartScene } from "#app/communication/requests/SceneRequests";
import { AppData } from "#app/model/AppData";
import { session } from "#app/model/session";
import { runScene } from "./runScene";

vi.mock("#app/communication/requests/SceneRequests");

const zone = (defenceId: number, deviceKey: string): DefenceRecord => ({
  defenceId,
  alias: `z${defenceId}`,
  sensorList: [{ deviceKey, function: {} }],
});
const turns = (defenceId: string, defenceState: string) => ({ type: "defence", defenceId, defenceState });

test("who leaves by a scene hears what the zones that it arms don't see", () => {
  const said: string[] = [];
  paintToasts((text) => said.push(`toast ${text}`));
  addListener("told", (text) => said.push(text));
  vi.mocked(StartScene).mockImplementation((_scene, ok) => ok({}));
  flags.__login__ = true;
  session.loaded = true;
  AppData.deviceMap.set("door", { deviceKey: "door", alias: "大门" });
  AppData.deviceMap.set("window", { deviceKey: "window", alias: "窗", saysOffline: true });
  for (const own of [zone(1, "door"), zone(2, "window"), zone(3, "gone"), zone(4, "window")])
    AppData.defenceMap.set(String(own.defenceId), own);

  const run = (...actionList: object[]) => runScene({ sceneId: 1, houseId: 1, actionList } as unknown as SceneRecord);
  run(turns("1", "enable"), turns("4", "disable"), turns("9", "enable"));
  run(turns("1", "enable"), turns("2", "enable"), turns("3", "enable"));
  expect(said).toEqual([
    "toast 执行成功",
    "执行成功\n\n防区 'z2' 窗不在线，请检查电源和网络是否已连接\n\n防区 'z3' 请添加触发条件",
  ]);
});
