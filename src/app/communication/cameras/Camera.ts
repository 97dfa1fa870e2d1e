import type { CameraMaker } from "../../../settings";
import { DeviceType } from "../../base/DeviceType";
import { type Ask, type Done, outcome, type Told, wholeIn } from "./answers";
import { askEzviz } from "./EzvizModule";
import { askLeChange } from "./LeChange";

export interface Camera {
  maker: CameraMaker;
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
export const typecodeOf = (deviceKey: string): string => deviceKey.slice(0, MARKER_LENGTH);

export const cameraOf = (deviceKey: string): Camera => ({
  maker: typecodeOf(deviceKey) === DeviceType.TYPE_EZVIZ ? "ezviz" : "lechange",
  deviceId: deviceKey.slice(MARKER_LENGTH),
});

const MAKERS: Record<CameraMaker, Ask> = { lechange: askLeChange, ezviz: askEzviz };

/** Where its live picture is to be had, as a stream. */
export const liveAddress = ({ maker, deviceId }: Camera, done: Told<string>): void =>
  MAKERS[maker]("live", { deviceId }, ({ ok, address, message }) =>
    done(ok, typeof address === "string" ? address : "", message),
  );

/** What it has kept of a day ("YYYY-MM-DD"). */
export const recordingsOf = ({ maker, deviceId }: Camera, day: string, done: Told<Recording[]>): void =>
  MAKERS[maker]("records", { deviceId, day }, ({ ok, list, message }) =>
    done(ok, wholeIn<Recording>(list, "id", "begin", "end", "address"), message),
  );

/** Lets it say a piece of what was spoken: A-law at 8 kHz, in base64. */
export const talkTo = ({ maker, deviceId }: Camera, sound: string, done: Done): void =>
  MAKERS[maker]("talk", { deviceId, sound }, outcome(done));
