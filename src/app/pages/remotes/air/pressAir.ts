import { parseRecord } from "#app/base/parseJson";
import { type AcStatus, CONTROL_POWER_OFF, CONTROL_POWER_ON } from "#app/catalogue/SocketRemoteData";

export type AirStatus = Required<AcStatus>;

/** What a key asks for; the wheels ask for mode and temperature at once. */
export type AirWish = Partial<AirStatus>;

export interface AirPress {
  acStatus: AirStatus;
  keyCode: number;
  changeWindDir: 0 | 1;
}

export const MODE_COLD = 0;
export const MODE_HOT = 1;
export const MODE_WIND = 3;
export const MODE_WET = 4;

/** Degrees are counted from here. */
export const FIRST_DEGREE = 16;

const CODE_SWITCH = 0;
const CODE_MODE = 1;
const CODE_TEMP_PLUS = 2;
const CODE_TEMP_REDUCE = 3;
const CODE_SPEED = 9;
const CODE_DIRECTION = 10;

/** Nobody knows yet what the air conditioner does: off, cooling to 20 °C, low and swinging. */
export const AIR_UNKNOWN: AirStatus = {
  acPower: CONTROL_POWER_OFF,
  acMode: MODE_COLD,
  acTemp: 4,
  acWindSpeed: 1,
  acWindDir: 0,
};

export const isAirOn = ({ acPower }: AirStatus): boolean => acPower === CONTROL_POWER_ON;

function codeOf(now: AirStatus, { acPower, acWindSpeed, acWindDir, acMode, acTemp }: AirWish): number {
  if (acPower !== undefined) return CODE_SWITCH;
  if (acWindSpeed !== undefined) return CODE_SPEED;
  if (acWindDir !== undefined) return CODE_DIRECTION;
  if (acTemp === undefined || acMode !== now.acMode) return CODE_MODE;
  return now.acTemp > acTemp ? CODE_TEMP_REDUCE : CODE_TEMP_PLUS;
}

/** What a key sends to an air conditioner in this state; nothing while it is off, when only the power key acts. */
export function pressAir(now: AirStatus, wish: AirWish): AirPress | undefined {
  if (!isAirOn(now) && wish.acPower === undefined) return undefined;
  const isTurned = wish.acWindDir !== undefined && wish.acWindDir !== now.acWindDir;
  return { acStatus: { ...now, ...wish }, keyCode: codeOf(now, wish), changeWindDir: isTurned ? 1 : 0 };
}

/** The state that the cloud has kept. What it left out, such as the degrees of a fan, is as usual. */
export function readAir(text: unknown): AirStatus | undefined {
  const kept = parseRecord(text);
  if (!kept) return undefined;
  const fields = Object.entries(AIR_UNKNOWN).map(([field, usual]) => {
    const value = Number.parseInt(String(kept[field]), 10);
    return [field, Number.isNaN(value) ? usual : value];
  });
  return Object.fromEntries(fields) as AirStatus;
}
