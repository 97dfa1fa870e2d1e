import { DeviceType } from "../base/DeviceType";
import type { DeviceRecord, MeterRecord } from "../base/records";

/** Whatever is edited, by the fields that one kind or another has. */
export type EditedRecord = Partial<DeviceRecord & MeterRecord>;

type Kind = (record: EditedRecord) => boolean;
const kind =
  (...types: unknown[]): Kind =>
  ({ deviceType }) =>
    types.includes(deviceType);

export const isMusic = kind(DeviceType.TYPE_BACKGROUNG_MUSIC);
export const isCamera = kind(DeviceType.TYPE_LECHANGE);
export const isElecMeter = kind(DeviceType.TYPE_ELEC_METER);
export const isCollectorMeter = kind(DeviceType.TYPE_COLLECTORMETER);
export const isMeter: Kind = (record) => isElecMeter(record) || isCollectorMeter(record);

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
/** Bound to the house itself, not added behind a gateway. */
export const isBound: Kind = (record) => isGateway(record) || isIndoorUnit(record);
/** The cloud renames a socket's gateway as it does a device. */
export const isNamedAsGateway: Kind = (record) => isPlainGateway(record) || isIndoorUnit(record);

export const isVrv = kind(DeviceType.TYPE_VRV_AIR_DEVICE, DeviceType.TYPE_COMMON_VRV_CONDITION_CONTROLLER);
