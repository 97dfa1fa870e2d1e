import type { Fields } from "#app/base/records";
import type { Device } from "../devices/Device";
import { inCurrentLanguage } from "../language/inLanguage";
import { cameraState } from "./cameraState";

const success = (data?: Fields): Fields => ({
  code: 200,
  msg: inCurrentLanguage("操作成功", "Done"),
  ...(data && { data }),
});

const withCamera =
  (handle: (camera: Device) => Fields | undefined) =>
  (camera?: Device): Fields => {
    if (!camera) return { code: 20018, msg: inCurrentLanguage("该用户不拥有该设备", "This is not your device") };
    if (camera.record.offline) return { code: 20007, msg: inCurrentLanguage("设备不在线", "The device is offline") };
    return success(handle(camera));
  };

/** Interface of EZVIZ for every client that has an access token. */
export const ezvizOpenApi: Record<string, (camera?: Device) => Fields> = {
  "api/lapp/device/ptz/mirror": withCamera((camera) => {
    const state = cameraState(camera);
    state.isReversed = !state.isReversed;
    return undefined;
  }),
  /** The first digit is the state of the first memory card: 0 ready, 2 being formatted. */
  "api/lapp/device/status/get": withCamera((camera) => ({
    diskNum: 1,
    diskState: `${cameraState(camera).emptyFrom > Date.now() ? 2 : 0}---------------`,
  })),
};
