const DAY = 86_400_000;
/** Noon of 1 January 2000. The position of the sun is calculated from the days since then. */
const EPOCH = Date.UTC(2000, 0, 1, 12);
/** Altitude (°) of the sun's center when its upper edge is on the horizon. */
const EDGE = -0.833;
const TILT = 23.44;

const sin = (degrees: number): number => Math.sin((degrees * Math.PI) / 180);
const cos = (degrees: number): number => Math.cos((degrees * Math.PI) / 180);

/** Returns the time of sunrise or sunset on the day around `at`, to one or two minutes. NaN if there is none. */
export function sunTime(which: "sunrise" | "sunset", longitude: number, latitude: number, at: number): number {
  const noon = Math.round((at - EPOCH) / DAY + longitude / 360) - longitude / 360;
  const anomaly = 357.5291 + 0.98560028 * noon;
  const center = 1.9148 * sin(anomaly) + 0.02 * sin(2 * anomaly) + 0.0003 * sin(3 * anomaly);
  const ecliptic = anomaly + center + 180 + 102.9372;
  const highest = noon + 0.0053 * sin(anomaly) - 0.0069 * sin(2 * ecliptic);
  const height = sin(ecliptic) * sin(TILT);
  const half = Math.acos((sin(EDGE) - sin(latitude) * height) / (cos(latitude) * Math.sqrt(1 - height ** 2)));
  return EPOCH + DAY * (highest + (which === "sunrise" ? -half : half) / (2 * Math.PI));
}
