import type { Fields } from "#app/base/records";
import type { Device } from "../devices/Device";
import type { Home } from "../home/Home";

/** A request to a vendor about a camera. */
interface CameraCall {
  home: Home;
  camera: Device;
  given: Fields;
  /** Returns the address of the stream with this path. */
  stream(path: string): string;
}

/** Returns the reply's fields, or an error message. */
export type CameraOperation = (call: CameraCall) => Fields | undefined | string;
