/** Kinds of appliances in the cloud's library of infrared codes. */
export const REMOTE_CATEGORY_AIR = "1";
export const REMOTE_CATEGORY_TV = "2";
/** Water heater. Only for the remote of a socket, which has no television. */
export const REMOTE_CATEGORY_WATER = "2";
export const REMOTE_CATEGORY_BOX = "11";
export const REMOTE_CATEGORY_FAN = "7";

export const REMOTE_TYPE_MATCH = "1";
export const REMOTE_TYPE_LEARN = "2";

/** `controlType` of a remote: not set up, uses a code set of the library, or uses learned buttons. */
export const CONTROL_NONE = 0;
export const CONTROL_MATCHED = 1;
export const CONTROL_LEARNED = 2;

/** Values of `acPower`: 0 is on. */
export const CONTROL_POWER_ON = 0;
export const CONTROL_POWER_OFF = 1;

/** Requested state of an air conditioner or water heater, in the cloud's format. */
export interface AcStatus {
  acPower: number;
  /** For air conditioners degrees above 16 °C, -1 if there is none. For water heaters °C. */
  acTemp: number;
  acMode?: number;
  acWindSpeed?: number;
  acWindDir?: number;
}
