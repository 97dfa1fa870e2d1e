import { convertSnToType } from "#app/base/DeviceType";
import type { Fields } from "#app/base/records";
import type { Device } from "../devices/Device";
import { models, type Vendor, vendorOfType } from "./models";

/** State of a camera that only its vendor's service returns. */
interface CameraState {
  /** Periods in which a LeChange camera detects motion. If the first one is disabled, detection is off. */
  rules: Fields[];
  /** Whether an EZVIZ camera detects motion. */
  isWatching: boolean;
  light: boolean;
  isReversed: boolean;
  isEncrypted: boolean;
  wifi: string;
  version: string;
  /** Size of the speech that the camera has received (bytes). */
  heard: number;
  /** When the formatting of the memory card ends or ended (ms). */
  emptyFrom: number;
}

const ALWAYS = {
  enable: true,
  beginTime: "00:00:00",
  endTime: "23:59:00",
  period: "Monday,Tuesday,Wednesday,Thursday,Friday,Saturday,Sunday",
};

export const NEWEST_FIRMWARE = "2.800.2";

export const cameraState = ({ memory }: Device): CameraState => {
  memory["camera"] ??= {
    ...{ rules: [{ ...ALWAYS }], isWatching: true, light: true, isReversed: false, isEncrypted: true },
    ...{ wifi: "Home", version: "2.800.1", heard: 0, emptyFrom: 0 },
  } satisfies CameraState;
  return memory["camera"];
};

export const vendorOf = ({ record }: Device): Vendor | undefined => vendorOfType(convertSnToType(record.sn));

export const modelOf = ({ state }: Device) => models[state.configuration["icon"]] ?? models["SpearCamera_TF1"];

const FILMS = ["room", "garden", "gate"];

/** Returns the film that a camera shows, selected by the last digit of its key. */
export const filmOf = ({ record }: Device): string => FILMS[Number(record.deviceKey.at(-1)) % FILMS.length] ?? FILMS[0];
