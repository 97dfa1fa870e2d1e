import { DeviceType } from "#app/base/DeviceType";
import type { Fields } from "#app/base/records";
import { AppData } from "#app/model/AppData";
import type { CameraVendor } from "../../../settings";
import type { VendorReply } from "./callVendor";
import { askEzviz } from "./EzvizModule";
import { askLeChange } from "./LeChange";
import { completeEntries, type DoneCallback, outcome, type ResultCallback, type VendorCall } from "./vendorReplies";

export interface Camera {
  deviceKey: string;
  maker: CameraVendor;
  /** The maker's serial number. */
  deviceId: string;
}

/** What a camera has kept on its card. */
export interface Recording {
  id: string;
  /** "YYYY-MM-DD HH:MM:SS" */
  begin: string;
  end: string;
  picture?: string;
  /** A stream. */
  address: string;
}

const MARKER_LENGTH = 11;

/** A camera's key begins with its type code, the maker's serial follows. */
export const cameraTypeCode = (deviceKey: string): string => deviceKey.slice(0, MARKER_LENGTH);

export const cameraOf = (deviceKey: string): Camera => ({
  deviceKey,
  maker: cameraTypeCode(deviceKey) === DeviceType.TYPE_EZVIZ ? "ezviz" : "lechange",
  deviceId: deviceKey.slice(MARKER_LENGTH),
});

/** Under what the phone keeps what was taken of a camera: its users don't see each other's. */
export const albumKey = ({ deviceKey }: { deviceKey?: string }): string => `${AppData.userId} ${deviceKey}`;

const MAKERS: Record<CameraVendor, VendorCall> = { lechange: askLeChange, ezviz: askEzviz };

let renewToken = (_maker: CameraVendor, then: () => void): void => then();

/** The cloud's requests stand above this module, so they hand in how a maker gets a fresh token. */
export function setTokenRenewal(own: typeof renewToken): void {
  renewToken = own;
}

/** Who refused the last call. The token may have expired, so the next try brings a fresh one. */
const refusing = new Set<CameraVendor>();

function ask({ maker, deviceId }: Camera, operation: string, given: Fields, done: (reply: VendorReply) => void): void {
  const call = () =>
    MAKERS[maker](operation, { deviceId, ...given }, (reply) => {
      if (!reply.ok) refusing.add(maker);
      done(reply);
    });
  if (refusing.delete(maker)) renewToken(maker, call);
  else call();
}

/** Where its live picture is to be had, as a stream. */
export const getLiveUrl = (camera: Camera, done: ResultCallback<string>): void =>
  ask(camera, "live", {}, ({ ok, address, message }) => done(ok, typeof address === "string" ? address : "", message));

/** What it has kept of a day ("YYYY-MM-DD"). */
export const getRecordings = (camera: Camera, day: string, done: ResultCallback<Recording[]>): void =>
  ask(camera, "records", { day }, ({ ok, list, message }) =>
    done(ok, completeEntries<Recording>(list, "id", "begin", "end", "address"), message),
  );

/** Lets it say a piece of what was spoken: A-law at 8 kHz, in base64. */
export const sendSpeech = (camera: Camera, sound: string, done: DoneCallback): void =>
  ask(camera, "talk", { sound }, outcome(done));
