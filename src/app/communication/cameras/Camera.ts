import { DeviceType } from "#app/base/DeviceType";
import type { Fields } from "#app/base/records";
import { AppData } from "#app/model/AppData";
import type { CameraVendor } from "../../../settings";
import type { Fail, Ok, SuccessCallback } from "../rest/Fetch";
import { completeEntries, type VendorCall } from "./callVendor";
import { callEzviz } from "./EzvizModule";
import { callLeChange } from "./LeChange";

export interface Camera {
  deviceKey: string;
  maker: CameraVendor;
  /** The vendor's serial number. */
  deviceId: string;
}

/** A recording on a camera's memory card. */
export interface Recording {
  id: string;
  /** "YYYY-MM-DD HH:MM:SS" */
  begin: string;
  end: string;
  picture?: string;
  /** URL of the stream. */
  address: string;
}

const MARKER_LENGTH = 11;

/** Returns the type code at the start of a camera's key. The vendor's serial number follows it. */
export const cameraTypeCode = (deviceKey: string): string => deviceKey.slice(0, MARKER_LENGTH);

export const cameraOf = (deviceKey: string): Camera => ({
  deviceKey,
  maker: cameraTypeCode(deviceKey) === DeviceType.TYPE_EZVIZ ? "ezviz" : "lechange",
  deviceId: deviceKey.slice(MARKER_LENGTH),
});

/** Key of a camera's album of captures. It contains the user's id, so that each account has separate albums. */
export const albumKey = ({ deviceKey }: { deviceKey?: string }): string => `${AppData.userId} ${deviceKey}`;

const VENDORS: Record<CameraVendor, VendorCall> = { lechange: callLeChange, ezviz: callEzviz };

let renewToken = (_vendor: CameraVendor, then: () => void): void => then();

/** Sets the function that renews a vendor's token. Its module is in a higher layer, so it can't be imported. */
export function setTokenRenewal(renew: typeof renewToken): void {
  renewToken = renew;
}

/** Vendors that rejected the last call. The token may have expired, so the next call renews it first. */
const rejectingVendors = new Set<CameraVendor>();

function callCamera({ maker, deviceId }: Camera, operation: string, given: Fields, ok: Ok<Fields>, fail: Fail): void {
  const rejected = (message: string) => {
    rejectingVendors.add(maker);
    fail(message);
  };
  const call = () => VENDORS[maker](operation, { deviceId, ...given }, ok, rejected);
  if (rejectingVendors.delete(maker)) renewToken(maker, call);
  else call();
}

/** Returns the URL of the live stream. */
export const getLiveUrl = (camera: Camera, ok: Ok<string>, fail: Fail): void =>
  callCamera(camera, "live", {}, ({ address }) => ok(typeof address === "string" ? address : ""), fail);

/** Returns the recordings of a day ("YYYY-MM-DD"). */
export const getRecordings = (camera: Camera, day: string, ok: Ok<Recording[]>, fail: Fail): void =>
  callCamera(
    camera,
    "records",
    { day },
    ({ list }) => ok(completeEntries(list, "id", "begin", "end", "address")),
    fail,
  );

/** Plays a piece of speech on the camera: A-law at 8 kHz, in Base64. */
export const sendSpeech = (camera: Camera, sound: string, ok: SuccessCallback, fail: Fail): void =>
  callCamera(camera, "talk", { sound }, ok, fail);
