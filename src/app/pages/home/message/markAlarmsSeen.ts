import { parseRecord } from "#app/base/parseJson";
import { AppData } from "#app/model/AppData";
import { Storage } from "#app/model/Storage";

/** Stores that the user has seen the alarms of the current house up to this time. */
export function markAlarmsSeen(time: string): void {
  const { houseId } = AppData;
  Storage.update("MessageCenterLastOne", (text) =>
    JSON.stringify({ ...parseRecord(text), [String(houseId)]: time.slice(0, 19) }),
  );
}
