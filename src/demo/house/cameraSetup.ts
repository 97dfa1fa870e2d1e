import { DeviceType } from "#app/base/DeviceType";
import type { PlannedDevice } from "./HousePlan";

const leChange = (name: string, icon: string, serial: string): PlannedDevice => ({
  ...{ name, kind: "KRVLeChange", key: DeviceType.TYPE_LECHANGE + serial },
  configuration: { icon },
});

const ezviz = (name: string, icon: string, serial: string, code: string): PlannedDevice => ({
  ...{ name, kind: "EscrowEzviz", key: DeviceType.TYPE_EZVIZ + serial },
  configuration: { icon, code },
});

/** The last digit of a camera's number selects what it shows. */
export const loungeCamera = ezviz("摄像头", "SpearCamera_C5S", "C50000030", "HSDKGP");
export const gardenCamera = leChange("花园摄像头", "SphericalCamera_TP7", "5D02C9PAN000031");

/** Cameras of each kind, one of each model. */
export const cameraSetup: Record<string, PlannedDevice[]> = {
  KRVLeChange: [
    leChange("球型摄像头 TP1", "SphericalCamera_TP1", "5D02C9PAN000010"),
    leChange("球型摄像头 TP1S", "SphericalCamera_TP1S", "5D02C9PAN000011"),
    leChange("球型摄像头 TP7", "SphericalCamera_TP7", "5D02C9PAN000012"),
    leChange("枪机摄像头 TF1", "SpearCamera_TF1", "5D02C9PAN000014"),
  ],
  EscrowEzviz: [
    ezviz("C6HN互联网摄像机", "SpearCamera_C6HN", "C60000020", "QMXKTA"),
    ezviz("C6HC互联网摄像机", "SpearCamera_C6HC", "C60000021", "LWPBRE"),
    ezviz("C5S互联网摄像机", "SpearCamera_C5S", "C50000022", "YHNVCD"),
    ezviz("CTQ5X互联网摄像机", "SpearCamera_CTQ5X", "C50000024", "TGBRFV"),
  ],
};
