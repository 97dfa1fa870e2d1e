import type { Fields } from "#app/base/records";
import { appText } from "#app/translation/appText";
import { getEligibleNumber } from "./getEligibleNumber";

interface Reading {
  key: string;
  digits: number;
  /** `label` is its name in the control view, `name` the one on the socket's page. */
  label: string;
  name: string;
  unit: string;
}

/** Values that a socket measures. */
export const READINGS: readonly Reading[] = [
  { key: "voltage", digits: 1, label: appText("实时电压\n(v)"), name: appText("电压"), unit: "V" },
  { key: "power", digits: 4, label: appText("实时功率\n(kw)"), name: appText("功率"), unit: "kW" },
  { key: "electricity", digits: 2, label: appText("累计用电\n(kw·h)"), name: appText("电量"), unit: "kW·h" },
];

/**
 * Returns the text for a reading, `undefined` if there is none. The power is 0 while the socket is off, whatever it
 * measured last.
 */
export function readingText(reading: Fields, { key, digits }: Reading, isOn: boolean): string | undefined {
  const value = reading[key] ?? undefined;
  if (value === undefined) return undefined;
  return getEligibleNumber(key === "power" && !isOn ? 0 : value, digits);
}
