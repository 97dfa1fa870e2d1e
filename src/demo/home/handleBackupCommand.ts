import { isRecord } from "#app/base/parseJson";
import type { Fields } from "#app/base/records";
import { localTime } from "../clock/localTime";
import type { Device } from "../devices/Device";
import type { Home } from "./Home";

/** A gateway's backups, oldest first: of its log, possibly up to a specified time, or of its database. */
export const backupsOf = ({ memory }: Device): Fields[] => memory["backups"] ?? [];

/** Backs up a gateway's log or database, if the command requests that. Returns whether it does. */
export function handleBackupCommand(home: Home, gateway: Device, { function: request }: Fields): boolean {
  if (!isRecord(request) || !home.house.gateways.has(gateway.record.deviceKey)) return false;
  const { logBackup: until, databaseBackup } = request;
  if (until === undefined && databaseBackup === undefined) return false;
  const what = until === undefined ? "database" : "log";
  const isUnderstood = !until || !Number.isNaN(Date.parse(until));
  if (isUnderstood)
    gateway.memory["backups"] = [...backupsOf(gateway), { what, at: localTime(home.now()), ...(until && { until }) }];
  return true;
}
