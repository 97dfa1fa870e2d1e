import type { Fields } from "#app/base/records";
import type { Device } from "../devices/Device";
import type { Home } from "../home/Home";

/** What a maker is asked about a camera. */
interface CameraCall {
  home: Home;
  camera: Device;
  given: Fields;
  /** The address of what the streams show under this path. */
  stream(path: string): string;
}

/** Answers with what was asked for, or with the reason why not. */
export type CameraOperation = (call: CameraCall) => Fields | undefined | string;
