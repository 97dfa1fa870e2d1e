import { localTime } from "../clock/localTime";
import { inCurrentLanguage } from "../language/inLanguage";
import type { CameraOperation } from "./CameraOperation";
import { cameraState, filmOf } from "./cameraState";
import { filmNameAt } from "./pictures";
import { recordingsOf } from "./recordings";

/** Operations that the cameras of both vendors support. */
export const sharedOperations: Record<string, CameraOperation> = {
  live: ({ home, camera, stream }) => ({ address: stream(filmNameAt(filmOf(camera), localTime(home.now()))) }),
  records({ home, camera, given, stream }) {
    const { day } = given;
    if (!/^\d{4}-\d\d-\d\d$/.test(day)) return inCurrentLanguage("请求失败,请重试", "Failed, please try again");
    return { list: recordingsOf(camera, day, home.now(), stream) };
  },
  /** Receives speech for the camera's speaker. */
  talk({ camera, given }) {
    const state = cameraState(camera);
    state.heard += Buffer.from(String(given["sound"]), "base64").length;
    return undefined;
  },
};
