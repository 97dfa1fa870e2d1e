/** What the cloud calls the kinds of appliances in its library of infrared codes. */
export const REMOTE_CATEGORY_AIR = "1";
export const REMOTE_CATEGORY_TV = "2";
/** Under a socket, where there is no television. */
export const REMOTE_CATEGORY_WATER = "2";
export const REMOTE_CATEGORY_BOX = "11";
export const REMOTE_CATEGORY_FAN = "7";

export const REMOTE_TYPE_MATCH = "1";
export const REMOTE_TYPE_LEARN = "2";

/** How a remote is driven: not at all yet, by a code set of the library, or by keys that it was taught. */
export const CONTROL_NONE = 0;
export const CONTROL_MATCHED = 1;
export const CONTROL_LEARNED = 2;

/** `acPower`: on is 0. */
export const CONTROL_POWER_ON = 0;
export const CONTROL_POWER_OFF = 1;

/** What an air conditioner or water heater is to do, as the cloud knows it. */
export interface AcStatus {
  acPower: number;
  /** Air conditioners count from 16 °C, and have -1 for none; water heaters have degrees. */
  acTemp: number;
  acMode?: number;
  acWindSpeed?: number;
  acWindDir?: number;
}
