import { recordsIn } from "#app/base/parseJson";
import { AppData } from "#app/model/AppData";
import { stateOf } from "#app/model/stateInfo";
import { socketReading } from "./socketReading";

/** Maximum current (A) of an appliance on standby. */
const IDLE_CURRENT = 0.256;

/** Returns whether the appliance behind a 16 A socket is running, according to the socket's last reading. */
export function isDrawingPower(deviceKey: string): boolean {
  const socket = AppData.deviceMap.get(deviceKey);
  if (!socket) return false;
  // The cloud sends a list with a reading per minute. A report of a Wi-Fi socket replaces it with a single reading.
  const reading = recordsIn(stateOf(socket).function["minuteFreezeData"]).at(-1) ?? socketReading(socket);
  return Number(reading["current"] ?? 0) > IDLE_CURRENT;
}
