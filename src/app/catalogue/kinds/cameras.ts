import type { AttachInfo } from "#app/base/attachInfo";
import type { Fields } from "#app/base/records";
import { appText } from "#app/translation/appText";
import { getCameraIconByDT } from "../CameraType";
import { zoneSensor } from "../defence";
import { describe } from "../describe";

/** A camera opens its own page. Detected motion triggers zones. */
const camera = (picture: string, component: string, configComponent: string, movement: Fields): AttachInfo =>
  describe({
    picture,
    group: "security",
    component,
    tap: "page",
    isCamera: true,
    configComponent,
    isShowHomePage: true,
    onOffState: () => true,
    icon() {
      return this.iconOnline;
    },
    switchStateString: () => appText("点击进入"),
    getDeviceIcon: (model) => ({ iconOnline: getCameraIconByDT(model) }),
    defence: zoneSensor(movement, "动态监测"),
  });

export const leChangeCameraObj = camera("side_icon_camera", "LechangeLivePage", "CameraDeviceControlView", { type: 1 });
export const EzvizCameraObj = camera("ezviz_c6hn_icon_camera", "EzvizLivePage", "EzvizDeviceControlView", {
  channelNo: "1",
  alarmType: "motiondetect",
});

export const cameraKinds = {
  KRVLeChange: leChangeCameraObj,
  EscrowEzviz: EzvizCameraObj,
};
