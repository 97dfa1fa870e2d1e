import { isRecord } from "./parseJson";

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

const both =
  (first: Check, second: Check): Check =>
  (value) =>
    first(value) && second(value);

/** Some records go by one of several names; the others may be empty. */
const namedBy =
  (...names: string[]): Check =>
  (value) =>
    isRecord(value) &&
    names.some((name) => id(value[name])) &&
    names.every((name) => value[name] === "" || optional(id)(value[name]));

const vdevice = { vdeviceId: id, alias: text };
const device = { deviceKey: id, sn: text, alias: text, stateInfo: text, offline: flag };

/** The records that loads and notices deliver. */
export const isHouse = recordOf({ name: text, location: text });
export const isVdevice = recordOf(vdevice);
export const isDevice = recordOf({ ...device, vdeviceList: listOf(isVdevice) });
export const isChannel = recordOf({ ...vdevice, masterDeviceKey: id });
export const isMeter = both(namedBy("meterNo", "deviceKey"), recordOf({ alias: text, meterValue: text }));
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

/** A device's report, or the answer to a command, which may name no device. */
export const isReport = both(
  namedBy("deviceKey", "sno"),
  recordOf({
    function: record,
    configuration: record,
    alarm: record,
    offline: flag,
    metadata: optional(recordOf({ softwareVersion: text })),
  }),
);
