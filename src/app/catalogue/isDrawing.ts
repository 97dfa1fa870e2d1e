import { recordsIn } from "../base/parseJson";
import { AppData } from "../model/AppData";
import { stateOf } from "../model/stateInfo";

/** Amperes; an appliance that only waits for its remote draws less. */
const IDLE_CURRENT = 0.256;

/** Whether the appliance behind a 16 A socket runs, as far as the socket's last measured minute tells. */
export function isDrawing(deviceKey: string): boolean {
  const socket = AppData.deviceMap.get(deviceKey);
  const minutes = socket ? recordsIn(stateOf(socket).function["minuteFreezeData"]) : [];
  return Number(minutes.at(-1)?.["current"] ?? 0) > IDLE_CURRENT;
}
