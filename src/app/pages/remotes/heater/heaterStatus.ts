import { parseRecord } from "#app/base/parseJson";
import { sameId } from "#app/base/sameId";
import { type AcStatus, CONTROL_POWER_OFF, CONTROL_POWER_ON } from "#app/catalogue/SocketRemoteData";

/** Power and degrees; what else the cloud has kept goes with them. */
export type HeaterStatus = Pick<AcStatus, "acPower" | "acTemp">;

/** Nobody knows yet what the water heater does. */
export const HEATER_UNKNOWN: HeaterStatus = { acPower: CONTROL_POWER_OFF, acTemp: 60 };

/** The state that the cloud has kept. */
export function readHeater(text: unknown): HeaterStatus | undefined {
  const kept = parseRecord(text);
  return (
    kept && {
      ...kept,
      acPower: sameId(kept["acPower"], CONTROL_POWER_ON) ? CONTROL_POWER_ON : CONTROL_POWER_OFF,
      acTemp: Math.round(Number(kept["acTemp"])) || HEATER_UNKNOWN.acTemp,
    }
  );
}
