import { isRecord } from "#app/base/parseJson";

/** Notification types of LeChange and EZVIZ cameras. */
const CAMERA_TYPES = [4, 5];

/** Returns whether a notification reports camera motion, by its extras. An alarm of an armed zone has no type. */
export const isCameraMotion = (extras: unknown): boolean =>
  isRecord(extras) && CAMERA_TYPES.includes(Number(extras["type"]));
