import { isRecord } from "#app/base/parseJson";
import type { Fields } from "#app/base/records";
import { localTime } from "../clock/localTime";
import type { Device } from "../devices/Device";
import type { Home } from "./Home";

/** What a gateway has put by, oldest first: its log, perhaps up to a time that was named, or its database. */
export const backupsOf = ({ memory }: Device): Fields[] => memory["backups"] ?? [];

/** Has a gateway put its log or database by, if that is what the command wants; gives whether it is. */
export function backUp(home: Home, gateway: Device, { function: orders }: Fields): boolean {
  if (!isRecord(orders) || !home.house.gateways.has(gateway.record.deviceKey)) return false;
  const { logBackup: until, databaseBackup } = orders;
  if (until === undefined && databaseBackup === undefined) return false;
  const what = until === undefined ? "database" : "log";
  const isUnderstood = !until || !Number.isNaN(Date.parse(until));
  if (isUnderstood)
    gateway.memory["backups"] = [...backupsOf(gateway), { what, at: localTime(home.now()), ...(until && { until }) }];
  return true;
}
