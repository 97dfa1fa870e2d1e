import type { SceneRecord } from "../base/records";
import type { Fail, Ok } from "./FetchByAccount";

/** Has the cloud run a scene. */
export function StartScene(_scene: Pick<SceneRecord, "houseId" | "sceneId">, _ok: Ok, _fail: Fail): void {}
