import { isRecord } from "./parseJson";

/** Returns whether an external value has the type that the app relies on. */
export type Validator = (value: unknown) => boolean;

/** Also accepts `undefined` and `null`, because the cloud omits empty fields or sends `null`. */
export const optional =
  (check: Validator): Validator =>
  (value) =>
    value === undefined || value === null || check(value);

export const isId: Validator = (value) => typeof value === "number" || (typeof value === "string" && value !== "");
export const isOptionalString = optional((value) => typeof value === "string");
export const isOptionalBoolean = optional((value) => typeof value === "boolean");
export const isOptionalRecord = optional(isRecord);

export const isOptionalListOf = (item: Validator): Validator =>
  optional((value) => Array.isArray(value) && value.every(item));

export const hasFields =
  (members: Record<string, Validator>): Validator =>
  (value) =>
    isRecord(value) && Object.entries(members).every(([name, check]) => check(value[name]));

const both =
  (first: Validator, second: Validator): Validator =>
  (value) =>
    first(value) && second(value);

/** Requires an id in at least one of these fields. The others may be empty. */
const namedBy =
  (...names: string[]): Validator =>
  (value) =>
    isRecord(value) &&
    names.some((name) => isId(value[name])) &&
    names.every((name) => value[name] === "" || optional(isId)(value[name]));

const vdevice = { vdeviceId: isId, alias: isOptionalString };
const device = {
  deviceKey: isId,
  sn: isOptionalString,
  alias: isOptionalString,
  stateInfo: isOptionalString,
  offline: isOptionalBoolean,
};

/** Every request contains this id as a header. If the id were too long or not ASCII, the home would never load again. */
const isHouseId = optional((value) => value === "" || (isId(value) && /^[ -~]{1,1000}$/.test(String(value))));

/** Validators for the records in loaded home data and in notices. */
export const isValidHouse = hasFields({ houseId: isHouseId, name: isOptionalString, location: isOptionalString });
export const isValidVdevice = hasFields(vdevice);
export const isValidDevice = hasFields({ ...device, vdeviceList: isOptionalListOf(isValidVdevice) });
export const isValidChannel = hasFields({ ...vdevice, masterDeviceKey: isId });
export const isValidMeter = both(
  namedBy("meterNo", "deviceKey"),
  hasFields({ alias: isOptionalString, meterValue: isOptionalString }),
);
export const isValidRoom = hasFields({ roomId: isId, roomName: isOptionalString });
export const isValidScene = hasFields({
  sceneId: isId,
  alias: isOptionalString,
  actionList: isOptionalListOf(isRecord),
  triggerList: isOptionalListOf(isRecord),
  triggerListV2: isOptionalRecord,
  dateCondition: isOptionalRecord,
});
export const isValidZone = hasFields({
  defenceId: isId,
  alias: isOptionalString,
  sensorList: isOptionalListOf(isRecord),
  alarmList: isOptionalListOf(isRecord),
});

/** A device's report, or the reply to a command, which may have a `sno` but no `deviceKey`. */
export const isValidReport = both(
  namedBy("deviceKey", "sno"),
  hasFields({
    function: isOptionalRecord,
    configuration: isOptionalRecord,
    alarm: isOptionalRecord,
    offline: isOptionalBoolean,
    metadata: optional(hasFields({ softwareVersion: isOptionalString })),
  }),
);
