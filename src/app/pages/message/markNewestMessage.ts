import { parseRecord } from "../../base/parseJson";
import { AppData } from "../../model/AppData";
import { Storage } from "../../model/Storage";

/** Remembers for the current house that the user has seen its alarms up to this time. */
export function markNewestMessage(time: string): void {
  const { houseId } = AppData;
  Storage.update("MessageCenterLastOne", (text) =>
    JSON.stringify({ ...parseRecord(text), [String(houseId)]: time.slice(0, 19) }),
  );
}
