import { recordsIn } from "#app/base/parseJson";
import { inCurrentLanguage } from "../language/inLanguage";
import type { CameraOperation } from "./CameraOperation";
import { cameraState, NEWEST_FIRMWARE } from "./cameraState";
import { sharedOperations } from "./sharedOperations";

const UPGRADE_MS = 8000;

/** Wi-Fi networks in range of the cameras. */
const NETWORKS = [
  { ssid: "Home", bssid: "02:00:00:00:00:01", auth: "WPA2" },
  { ssid: "Home-Garden", bssid: "02:00:00:00:00:02", auth: "WPA2" },
  { ssid: "Cafe", bssid: "02:00:00:00:00:03", auth: "OPEN" },
];

export const leChangeOperations: Record<string, CameraOperation> = {
  ...sharedOperations,

  getBreathingLightStatus: ({ camera }) => ({ on: cameraState(camera).light }),
  controlBreathingLightStatus({ camera, given }) {
    cameraState(camera).light = given["on"] === true;
    return undefined;
  },
  getFrameReverseStatus: ({ camera }) => ({ on: cameraState(camera).isReversed }),
  controlFrameReverseStatus({ camera, given }) {
    cameraState(camera).isReversed = given["on"] === true;
    return undefined;
  },

  getDeviceAlarmStatus: ({ camera }) => ({ rules: cameraState(camera).rules }),
  controlDeviceAlarmStatus({ camera, given }) {
    for (const rule of cameraState(camera).rules) rule["enable"] = given["enable"] === true;
    return undefined;
  },
  /** A rule without `enable` is enabled. */
  modifyDeviceAlarmPlan({ camera, given }) {
    if (!Array.isArray(given["rules"])) return inCurrentLanguage("请求失败,请重试", "Failed, please try again");
    cameraState(camera).rules = recordsIn(given["rules"]).map((rule) => ({ enable: true, ...rule }));
    return undefined;
  },

  upgradeLechangeDevice({ home, camera }) {
    const state = cameraState(camera);
    if (state.version === NEWEST_FIRMWARE) return inCurrentLanguage("已经是最新版本", "This is the newest version");
    home.schedule(UPGRADE_MS, () => {
      state.version = NEWEST_FIRMWARE;
    });
    return { message: inCurrentLanguage("设备开始升级", "The upgrade has begun") };
  },

  getDeviceAroundWifi({ camera }) {
    const { wifi } = cameraState(camera);
    return { list: NETWORKS.map((network) => ({ ...network, linkStatus: network.ssid === wifi ? 2 : 0 })) };
  },
  controlDeviceWifi({ camera, given }) {
    const network = NETWORKS.find(({ ssid }) => ssid === given["ssid"]);
    if (!network) return inCurrentLanguage("摄像头连接WiFi失败", "The camera can't reach this network");
    if (network.auth !== "OPEN" && String(given["password"] ?? "").length < 8)
      return inCurrentLanguage("wifi密码错误", "Wrong Wi-Fi password");
    cameraState(camera).wifi = network.ssid;
    return undefined;
  },
};
