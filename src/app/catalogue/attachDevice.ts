import type { AttachInfo, Pictures } from "#app/base/attachInfo";
import { convertSnToType, DeviceType } from "#app/base/DeviceType";
import { isRecord, parseRecord } from "#app/base/parseJson";
import type { DeviceRecord, Fields, MeterRecord } from "#app/base/records";
import { AppData } from "#app/model/AppData";
import { changeState, stateOf } from "#app/model/stateInfo";
import { deviceTypeObjMap, unKnowObj } from "./deviceTypes";

/** A type without a descriptor gives nothing, an index without a variant the first one. */
export function convertTypeToObj(typeName: string, index = 0): AttachInfo | undefined {
  const variants = [deviceTypeObjMap.get(typeName) ?? []].flat();
  return variants[index] ?? variants[0];
}

/** Types whose variant is the kind of load or curtain that the device drives. */
const BY_KIND: readonly string[] = [
  DeviceType.TYPE_SWITCH_CONTROL,
  DeviceType.TYPE_SINGLE_TRACK_CURTAIN,
  DeviceType.TYPE_DOOYA_CURTAIN,
  DeviceType.TYPE_ROLLING_DOOYA_CURTAIN,
  DeviceType.TYPE_SPECIAL_CURTAIN,
  DeviceType.TYPE_CURTAIN_DRYCONTACT,
];

/** What stands behind a PLC converter; any other appliance is a power timer. */
const APPLIANCES: readonly unknown[] = ["smartLock_holis", "fermax_monitor7"];

/** The number of a load, curtain or icon, where one was chosen: 0 stands for none, also as text. */
const chosen = <T>(kind: T): T | undefined => (kind && String(kind) !== "0" ? kind : undefined);

/** Which variant of its type a device is. Its state tells; where that is silent, the record itself. */
export function getObjIndex(device: DeviceRecord, typeName: string): number | undefined {
  const state = parseRecord(device.stateInfo)?.["function"];
  const { rollingCurtain, slaveDevice }: Fields = isRecord(state) ? state : {};
  if (BY_KIND.includes(typeName)) {
    return Number.parseInt(chosen(rollingCurtain) ?? chosen(device.rollingCurtain) ?? 1, 10) - 1;
  }
  if (typeName !== DeviceType.TYPE_PLC_CONVERTER) return undefined;
  const appliance = slaveDevice || device.slaveDevice || APPLIANCES[0];
  return APPLIANCES.includes(appliance) ? APPLIANCES.indexOf(appliance) : APPLIANCES.length;
}

/**
 * Lays what the device has reported over what a new device of its kind starts with. What the record says of the load or
 * appliance behind it joins the state, which tells the variant when the record is attached again.
 */
export function initStateInfo(device: DeviceRecord): void {
  const start = device.attachInfo?.defaultStateInfo;
  const rollingCurtain = chosen(device.rollingCurtain);
  const { slaveDevice } = device;
  changeState(device, (state) => {
    state.function = {
      ...start?.defaultFunctionJson?.(),
      ...(slaveDevice && { slaveDevice }),
      ...state.function,
      ...(rollingCurtain && { rollingCurtain }),
    };
    state.configuration = { ...start?.defaultConfigurationJson?.(), ...state.configuration };
  });
}

const redrawn = new WeakMap<AttachInfo, Map<string, AttachInfo>>();

/** The descriptor with other pictures; records with the same ones share it. */
export function withPictures(info: AttachInfo, pictures: Pictures): AttachInfo {
  const variants = redrawn.get(info) ?? new Map<string, AttachInfo>();
  redrawn.set(info, variants);
  const key = JSON.stringify(pictures);
  const variant = variants.get(key) ?? Object.freeze({ ...info, ...pictures });
  variants.set(key, variant);
  return variant;
}

/** Gives a device, gateway or indoor unit its type name, descriptor, complete state and pictures; any number of times. */
export function addAttachInfo(device: DeviceRecord): void {
  const typeName = convertSnToType(device.sn);
  const info = convertTypeToObj(typeName, getObjIndex(device, typeName)) ?? unKnowObj;
  device.deviceType = typeName;
  device.attachInfo = info;
  initStateInfo(device);
  if (!info.getDeviceIcon) return;
  const { function: state, configuration } = stateOf(device);
  device.attachInfo = withPictures(info, info.getDeviceIcon(chosen(configuration["icon"]) ?? state["rollingCurtain"]));
}

/** A device behind a gateway is offline with it, whatever the device itself last said, which is kept apart. */
export function addDeviceState(device: DeviceRecord): void {
  device.saysOffline = device.offline === true;
  const gateway = AppData.gatewayMap.get(device.gatewayDeviceKey ?? "");
  device.offlineState = gateway ? (gateway.offline ?? false) : (device.offline ?? device.offlineState);
}

/** Meters hold their readings themselves and get no state. */
export function addAttachInfoMeter(meter: MeterRecord, typeName: string): void {
  meter.deviceType = typeName;
  meter.attachInfo = convertTypeToObj(typeName) ?? unKnowObj;
}
