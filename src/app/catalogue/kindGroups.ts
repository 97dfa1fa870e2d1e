import { DeviceType, type TypeName } from "#app/base/DeviceType";
import type { DeviceRecord, HomeRecord, MeterRecord, VdeviceRecord } from "#app/base/records";
import { VdeviceType } from "#app/base/VdeviceType";
import { recordKey } from "#app/model/recordKey";

/** Any record that can be edited, with the fields of all kinds. */
export type EditedRecord = Partial<DeviceRecord & MeterRecord>;

type Kind = (record: EditedRecord) => boolean;
const kind =
  (...types: TypeName[]): Kind =>
  ({ deviceType }) =>
    types.some((type) => type === deviceType);

/** A seven-inch terminal. All others have four inches. */
export const isSevenInch = kind(DeviceType.TYPE_LCD_TOUCH_CONTROL);
export const isMusic = kind(DeviceType.TYPE_BACKGROUNG_MUSIC);
/** A LeChange camera. Its record may contain a gateway, but the camera isn't connected to one. */
export const isLechangeCamera = kind(DeviceType.TYPE_LECHANGE);
export const isElecMeter = kind(DeviceType.TYPE_ELEC_METER);
/** A meter that is read through a collector: the device with the same `deviceKey`. */
export const isCollectorMeter = (record: EditedRecord | HomeRecord): record is MeterRecord =>
  "meterNo" in record && Number(record.type) === 2;
export const isMeter: Kind = (record) => isElecMeter(record) || isCollectorMeter(record);
/** A rail-mounted meter is both a device and a meter. Its last reading contains whether it is on. */
export const isRailMeter = kind(DeviceType.TYPE_GUIDEWAY_AMMETER);

/** Returns the key of the record to edit, to subscribe to its changes. For a rail-mounted meter this is the device. */
export const subscriptionKeyOf = (record: HomeRecord): string =>
  isRailMeter(record) ? `d:${(record as EditedRecord).deviceKey}` : recordKey(record);

/** A gateway, to which other devices are connected. */
export const isGateway: Kind = ({ attachInfo }) => attachInfo?.boundAs === "gateway";
/** A device that belongs to the house and not to a gateway, so its own `offline` is valid. */
export const isBoundToHouse: Kind = ({ attachInfo }) => attachInfo?.boundAs !== undefined;
const isSocketGateway = kind(DeviceType.TYPE_SOCKET_GATEWAY);
/**
 * A device that is renamed by the request for gateways. Gateways of Bluetooth sockets need the request for devices.
 */
export const isRenamedByGatewayRequest: Kind = (record) => isBoundToHouse(record) && !isSocketGateway(record);

/** A thermostat about whose temperature the cloud can send messages. */
export const hasPushRules = kind(
  DeviceType.TYPE_NETWORKING_THERMOSTAT,
  DeviceType.TYPE_NETWORKING_THERMOSTAT_NEW,
  DeviceType.TYPE_NETWORKING_THERMOSTAT_B,
);

/** The page that edits the device shows its energy class. Other sockets have it in their settings view. */
export const hasEnergyClassView = kind(DeviceType.TYPE_POWER_MONITOR, DeviceType.TYPE_SOCKET_BLE_10A);

/** The master of a multi-split air conditioner. Its units are identified by channel and outdoor address. */
export const isVrv = kind(DeviceType.TYPE_VRV_AIR_DEVICE, DeviceType.TYPE_COMMON_VRV_CONDITION_CONTROLLER);

/** Switches four loads, which can be heating mats controlled by a wall panel. */
export const isFourWaySwitch = kind(
  DeviceType.TYPE_FOUR_WAY_SWITCH,
  DeviceType.TYPE_FOUR_WAY_SWITCH_CT,
  DeviceType.TYPE_FOUR_WAY_SWITCH_SMALL,
);

/** A heating zone of a floor heating controller. */
export const isHeatedZone = ({ type }: VdeviceRecord): boolean =>
  String(type) === VdeviceType.V_TYPE_HEATING_CENTRALIZED_CONTROLLER;

/** A motion sensor with an alarm. Its settings contain everything that other motion sensors have in their state. */
export const isMotionAlarm = kind(DeviceType.TYPE_BODYINFRAREDALARM);
/** A motion sensor that also uses microwaves, with adjustable sensitivity. */
export const isMicrowaveMotionSensor = kind(DeviceType.TYPE_BODYINFRARED_MICRO);

/** An environment sensor that also measures light. */
export const measuresLight = kind(DeviceType.TYPE_TEMPERATURE_HUMIDITY_LIGHT_SENSOR);
