import { DeviceType } from "#app/base/DeviceType";
import type { CameraVendor } from "../../settings";

export type Vendor = CameraVendor;

/** By vendor: type code of its cameras, type of its push notifications, and states with and without motion. */
export const vendors = {
  lechange: { typecode: DeviceType.TYPE_LECHANGE, push: 4, movement: { type: 1 }, rest: { type: 0 } },
  ezviz: {
    typecode: DeviceType.TYPE_EZVIZ,
    push: 5,
    movement: { channelNo: "1", alarmType: "motiondetect" },
    rest: { channelNo: "1", alarmType: "" },
  },
} satisfies Record<Vendor, unknown>;

export const vendorOfType = (typecode: unknown): Vendor | undefined =>
  (Object.keys(vendors) as Vendor[]).find((vendor) => vendors[vendor].typecode === typecode);

interface Model {
  /** The vendor's code for the model. */
  model: string;
  deviceModel: string;
  ability?: string;
}

const TALKS = "AudioTalk,BreathingLight";

/** Camera models by the `icon` in their configuration. */
export const models: Record<string, Model> = {
  SphericalCamera_TP1: { model: "CE-C-TP1", deviceModel: "TP1", ability: TALKS },
  SphericalCamera_TP1S: { model: "TP1S", deviceModel: "TP1S", ability: TALKS },
  SphericalCamera_TP7: { model: "TP7", deviceModel: "TP7", ability: TALKS },
  SpearCamera_TF1: { model: "TF1", deviceModel: "TF1", ability: "" },
  SpearCamera_C6HN: { model: "CS-C6HN-1C2WFR", deviceModel: "C6HN" },
  SpearCamera_C6HC: { model: "CS-C6HC-3B2WFR", deviceModel: "C6HC" },
  SpearCamera_C5S: { model: "CS-C5S-H265", deviceModel: "C5S" },
  SpearCamera_CTQ5X: { model: "CS-CTQ5X-3C2WFR", deviceModel: "CTQ5X" },
};
