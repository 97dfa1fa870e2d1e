import { isRecord } from "../base/parseJson";

/** Tells whether a value from outside is what the code behind it relies on. */
export type Check = (value: unknown) => boolean;

/** The cloud leaves a member out or sends null where it has nothing. */
export const optional =
  (check: Check): Check =>
  (value) =>
    value === undefined || value === null || check(value);

export const id: Check = (value) => typeof value === "number" || (typeof value === "string" && value !== "");
export const text = optional((value) => typeof value === "string");
export const flag = optional((value) => typeof value === "boolean");
export const record = optional(isRecord);

export const listOf = (item: Check): Check => optional((value) => Array.isArray(value) && value.every(item));

export const recordOf =
  (members: Record<string, Check>): Check =>
  (value) =>
    isRecord(value) && Object.entries(members).every(([name, check]) => check(value[name]));

const vdevice = { vdeviceId: id, alias: text };
const device = { deviceKey: id, sn: text, alias: text, stateInfo: text, offline: flag };

/** The records that notices deliver. */
export const isVdevice = recordOf(vdevice);
export const isDevice = recordOf({ ...device, vdeviceList: listOf(isVdevice) });
export const isChannel = recordOf({ ...vdevice, masterDeviceKey: id });
/** Some meters go by their number, some by their key. */
export const isMeter: Check = (value) =>
  recordOf({ alias: text, meterValue: text, meterNo: optional(id), deviceKey: optional(id) })(value) &&
  (recordOf({ meterNo: id })(value) || recordOf({ deviceKey: id })(value));
export const isRoom = recordOf({ roomId: id, roomName: text });
export const isScene = recordOf({
  sceneId: id,
  alias: text,
  actionList: listOf(isRecord),
  triggerList: listOf(isRecord),
  triggerListV2: record,
  dateCondition: record,
});
export const isZone = recordOf({
  defenceId: id,
  alias: text,
  sensorList: listOf(isRecord),
  alarmList: listOf(isRecord),
});

const report = recordOf({
  deviceKey: text,
  sno: text,
  function: record,
  configuration: record,
  alarm: record,
  offline: flag,
  metadata: optional(recordOf({ softwareVersion: text })),
});

/** A device's report, or the answer to a command, which may name no device. */
export const isReport: Check = (value) =>
  report(value) && (recordOf({ deviceKey: id })(value) || recordOf({ sno: id })(value));
