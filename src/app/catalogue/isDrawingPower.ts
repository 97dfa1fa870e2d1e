import { recordsIn } from "#app/base/parseJson";
import { AppData } from "#app/model/AppData";
import { stateOf } from "#app/model/stateInfo";
import { socketReading } from "./socketProfiles";

/** Amperes; an appliance that only waits for its remote draws less. */
const IDLE_CURRENT = 0.256;

/** Whether the appliance behind a 16 A socket runs, as far as the socket's last measured minute tells. */
export function isDrawingPower(deviceKey: string): boolean {
  const socket = AppData.deviceMap.get(deviceKey);
  if (!socket) return false;
  // The cloud's list of minutes; once a Wi-Fi socket has reported, its last one stands alone.
  const reading = recordsIn(stateOf(socket).function["minuteFreezeData"]).at(-1) ?? socketReading(socket);
  return Number(reading["current"] ?? 0) > IDLE_CURRENT;
}
