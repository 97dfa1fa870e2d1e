import { parseRecord } from "#app/base/parseJson";
import { sameId } from "#app/base/sameId";
import { type AcStatus, CONTROL_POWER_OFF, CONTROL_POWER_ON } from "#app/catalogue/SocketRemoteData";

/** Power and temperature. Other fields that the cloud has stored are sent back unchanged. */
export type HeaterStatus = Pick<AcStatus, "acPower" | "acTemp">;

/** Initial state while the real one is unknown. */
export const INITIAL_HEATER_STATUS: HeaterStatus = { acPower: CONTROL_POWER_OFF, acTemp: 60 };

/** Parses the state that the cloud has stored. */
export function parseHeaterStatus(text: unknown): HeaterStatus | undefined {
  const stored = parseRecord(text);
  return (
    stored && {
      ...stored,
      acPower: sameId(stored["acPower"], CONTROL_POWER_ON) ? CONTROL_POWER_ON : CONTROL_POWER_OFF,
      acTemp: Math.round(Number(stored["acTemp"])) || INITIAL_HEATER_STATUS.acTemp,
    }
  );
}
