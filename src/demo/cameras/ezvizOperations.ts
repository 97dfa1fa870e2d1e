import { inCurrentLanguage } from "../language/inLanguage";
import type { CameraOperation } from "./CameraOperation";
import { cameraState } from "./cameraState";
import { sharedOperations } from "./sharedOperations";

/** Time that it takes to format a memory card (ms). */
const FORMATTING_MS = 15_000;

export const ezvizOperations: Record<string, CameraOperation> = {
  ...sharedOperations,

  getActionTestState: ({ camera }) => ({ on: cameraState(camera).isWatching }),
  /** Toggles, because the request doesn't contain the target state. */
  controlDeviceAlarmStatus({ camera }) {
    const state = cameraState(camera);
    state.isWatching = !state.isWatching;
    return { on: state.isWatching };
  },
  formatStorage({ camera }) {
    const state = cameraState(camera);
    if (state.emptyFrom > Date.now()) return inCurrentLanguage("正在格式化", "It is being formatted");
    state.emptyFrom = Date.now() + FORMATTING_MS;
    return undefined;
  },
  closeImageEncry({ camera, given }) {
    if (given["code"] !== camera.state.configuration["code"]) return inCurrentLanguage("验证码输入错误", "Wrong code");
    cameraState(camera).isEncrypted = false;
    return undefined;
  },
};
