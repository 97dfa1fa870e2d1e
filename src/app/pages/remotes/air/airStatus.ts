import { parseRecord } from "#app/base/parseJson";
import { type AcStatus, CONTROL_POWER_OFF, CONTROL_POWER_ON } from "#app/catalogue/SocketRemoteData";

export type AirStatus = Required<AcStatus>;

/** The requested change. The wheels change mode and temperature together. */
export type RequestedAirStatus = Partial<AirStatus>;

export interface AirKeyPress {
  acStatus: AirStatus;
  keyCode: number;
  changeWindDir: 0 | 1;
}

export const MODE_COLD = 0;
export const MODE_HOT = 1;
export const MODE_WIND = 3;
export const MODE_WET = 4;

/** Temperatures are stored as the difference from this one (℃). */
export const FIRST_DEGREE = 16;

const CODE_SWITCH = 0;
const CODE_MODE = 1;
const CODE_TEMP_PLUS = 2;
const CODE_TEMP_REDUCE = 3;
const CODE_SPEED = 9;
const CODE_DIRECTION = 10;

/** Initial state while the real one is unknown: off, cooling to 20 °C, low and swinging. */
export const INITIAL_AIR_STATUS: AirStatus = {
  acPower: CONTROL_POWER_OFF,
  acMode: MODE_COLD,
  acTemp: 4,
  acWindSpeed: 1,
  acWindDir: 0,
};

export const isAirOn = ({ acPower }: AirStatus): boolean => acPower === CONTROL_POWER_ON;

function codeOf(now: AirStatus, { acPower, acWindSpeed, acWindDir, acMode, acTemp }: RequestedAirStatus): number {
  if (acPower !== undefined) return CODE_SWITCH;
  if (acWindSpeed !== undefined) return CODE_SPEED;
  if (acWindDir !== undefined) return CODE_DIRECTION;
  if (acTemp === undefined || acMode !== now.acMode) return CODE_MODE;
  return now.acTemp > acTemp ? CODE_TEMP_REDUCE : CODE_TEMP_PLUS;
}

/**
 * Returns the command for a button in the current state. `undefined` while the air conditioner is off, except for the
 * power button.
 */
export function airKeyCommand(now: AirStatus, requested: RequestedAirStatus): AirKeyPress | undefined {
  if (!isAirOn(now) && requested.acPower === undefined) return undefined;
  const isTurned = requested.acWindDir !== undefined && requested.acWindDir !== now.acWindDir;
  return { acStatus: { ...now, ...requested }, keyCode: codeOf(now, requested), changeWindDir: isTurned ? 1 : 0 };
}

/**
 * Parses the state that the cloud has stored. Missing values, such as the temperature for ventilation, get their
 * defaults.
 */
export function parseAirStatus(text: unknown): AirStatus | undefined {
  const stored = parseRecord(text);
  if (!stored) return undefined;
  const fields = Object.entries(INITIAL_AIR_STATUS).map(([field, fallback]) => {
    const value = Number.parseInt(String(stored[field]), 10);
    return [field, Number.isNaN(value) ? fallback : value];
  });
  return Object.fromEntries(fields) as AirStatus;
}
