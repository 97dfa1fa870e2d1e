import { DeviceType } from "#app/base/DeviceType";
import type { DeviceRecord, HomeRecord, MeterRecord, VdeviceRecord } from "#app/base/records";
import { VdeviceType } from "#app/base/VdeviceType";
import { recordKey } from "#app/model/recordKey";

/** Whatever is edited, by the fields that one kind or another has. */
export type EditedRecord = Partial<DeviceRecord & MeterRecord>;

type Kind = (record: EditedRecord) => boolean;
const kind =
  (...types: unknown[]): Kind =>
  ({ deviceType }) =>
    types.includes(deviceType);

/** A terminal of seven inches; the others have four. */
export const isSevenInch = kind(DeviceType.TYPE_LCD_TOUCH_CONTROL);
export const isMusic = kind(DeviceType.TYPE_BACKGROUNG_MUSIC);
/** These may name a gateway, but hang on none. */
export const isLechangeCamera = kind(DeviceType.TYPE_LECHANGE);
export const isElecMeter = kind(DeviceType.TYPE_ELEC_METER);
/** Read through a collector, the device that its `deviceKey` names. */
export const isCollectorMeter = (record: EditedRecord | HomeRecord): record is MeterRecord =>
  "meterNo" in record && Number(record.type) === 2;
export const isMeter: Kind = (record) => isElecMeter(record) || isCollectorMeter(record);
/** Mounted on a rail, it is a device as well as a meter: its last reading tells whether it is on. */
export const isRailMeter = kind(DeviceType.TYPE_GUIDEWAY_AMMETER);

/** The wake key of the record to edit: of a rail-mounted meter the device. */
export const editedKeyOf = (record: HomeRecord): string =>
  isRailMeter(record) ? `d:${(record as EditedRecord).deviceKey}` : recordKey(record);

const isPlainGateway = kind(
  DeviceType.TYPE_GATEWAY,
  DeviceType.TYPE_MULTIFUNCTION_GATEWAY,
  DeviceType.TYPE_DIRARU_GATEWAY,
  DeviceType.TYPE_GATEWAY_FOURINCH,
);
const isSocketGateway = kind(DeviceType.TYPE_SOCKET_GATEWAY);
const isIndoorUnit = kind(DeviceType.TYPE_INTERCOM, DeviceType.TYPE_INTERCOM_DNAKE);

/** Other devices hang on it. */
export const isGateway: Kind = (record) => isPlainGateway(record) || isSocketGateway(record);
/** Bound to the house itself, not added behind a gateway: its own `offline` counts. */
export const isBoundToHouse: Kind = (record) => isGateway(record) || isIndoorUnit(record);
/** The cloud renames a socket's gateway as it does a device. */
export const isNamedAsGateway: Kind = (record) => isPlainGateway(record) || isIndoorUnit(record);

/** The cloud sends messages about its temperature. */
export const hasPushRules = kind(
  DeviceType.TYPE_NETWORKING_THERMOSTAT,
  DeviceType.TYPE_NETWORKING_THERMOSTAT_NEW,
  DeviceType.TYPE_NETWORKING_THERMOSTAT_B,
);

/** Its energy belongs to a class. Other sockets ask for theirs among the settings of their kind. */
export const hasEnergyClass = kind(DeviceType.TYPE_POWER_MONITOR, DeviceType.TYPE_SOCKET_BLE_10A);

/** Its units are told apart by channel and outdoor address. */
export const isVrv = kind(DeviceType.TYPE_VRV_AIR_DEVICE, DeviceType.TYPE_COMMON_VRV_CONDITION_CONTROLLER);

/** Switches four loads, also the heating mats that a wall panel governs. */
export const isFourWaySwitch = kind(
  DeviceType.TYPE_FOUR_WAY_SWITCH,
  DeviceType.TYPE_FOUR_WAY_SWITCH_CT,
  DeviceType.TYPE_FOUR_WAY_SWITCH_SMALL,
);

/** A zone of a controller for floor heating. */
export const isHeatedZone = ({ type }: VdeviceRecord): boolean =>
  String(type) === VdeviceType.V_TYPE_HEATING_CENTRALIZED_CONTROLLER;

/** A body sensor that can sound an alarm as well; its own settings hold all that others keep in their state. */
export const isBodyAlarm = kind(DeviceType.TYPE_BODYINFRAREDALARM);
/** It also sees people by microwaves, more or less sharply. */
export const isBodyMicrowave = kind(DeviceType.TYPE_BODYINFRARED_MICRO);

/** An environment sensor that measures light, too. */
export const measuresLight = kind(DeviceType.TYPE_TEMPERATURE_HUMIDITY_LIGHT_SENSOR);
