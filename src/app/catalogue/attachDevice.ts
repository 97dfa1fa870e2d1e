import type { AttachInfo, Pictures } from "#app/base/attachInfo";
import { convertSnToType, DeviceType } from "#app/base/DeviceType";
import { isRecord, parseRecord } from "#app/base/parseJson";
import type { DeviceRecord, Fields, MeterRecord } from "#app/base/records";
import { AppData } from "#app/model/AppData";
import { changeState, stateOf } from "#app/model/stateInfo";
import { deviceTypeObjMap, unKnowObj } from "./deviceTypes";

/** Returns the descriptor of a type, `undefined` if it has none. For an unknown index it returns the first variant. */
export function convertTypeToObj(typeName: string, index = 0): AttachInfo | undefined {
  const variants = [deviceTypeObjMap.get(typeName) ?? []].flat();
  return variants[index] ?? variants[0];
}

/** Appliances that a PLC converter controls. Any other one is a power sequencer. */
const APPLIANCES: readonly unknown[] = ["smartLock_holis", "fermax_monitor7"];

/** Returns the number of a load, curtain or icon, `undefined` if none is selected: 0, also as a string. */
const selectedNumber = <T>(kind: T): T | undefined => (kind && String(kind) !== "0" ? kind : undefined);

/**
 * Returns the index of the variant for a device, by its state. Fields missing there are read from the record itself.
 */
export function getObjIndex(device: DeviceRecord, typeName: string): number | undefined {
  // Most types have only one variant, so their states needn't be parsed.
  if (!Array.isArray(deviceTypeObjMap.get(typeName))) return undefined;
  const state = parseRecord(device.stateInfo)?.["function"];
  const { rollingCurtain, slaveDevice }: Fields = isRecord(state) ? state : {};
  if (typeName !== DeviceType.TYPE_PLC_CONVERTER) {
    return Number.parseInt(selectedNumber(rollingCurtain) ?? selectedNumber(device.rollingCurtain) ?? 1, 10) - 1;
  }
  const appliance = slaveDevice || device.slaveDevice || APPLIANCES[0];
  return APPLIANCES.includes(appliance) ? APPLIANCES.indexOf(appliance) : APPLIANCES.length;
}

/**
 * Merges the reported state into the default state of the device's kind. The record's load or appliance becomes a part
 * of the state, which selects the variant when the descriptor is added again.
 */
export function initStateInfo(device: DeviceRecord): void {
  const start = device.attachInfo?.defaultStateInfo;
  const rollingCurtain = selectedNumber(device.rollingCurtain);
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

const copies = new WeakMap<AttachInfo, Map<string, AttachInfo>>();

/** Returns a copy of the descriptor with other icons. Records with the same icons share it. */
export function withIcons(info: AttachInfo, pictures: Pictures): AttachInfo {
  const variants = copies.get(info) ?? new Map<string, AttachInfo>();
  copies.set(info, variants);
  const key = JSON.stringify(pictures);
  const variant = variants.get(key) ?? Object.freeze({ ...info, ...pictures });
  variants.set(key, variant);
  return variant;
}

/**
 * Adds type name, descriptor, complete state and icons to a device, gateway or indoor station. Can be called
 * repeatedly.
 */
export function addAttachInfo(device: DeviceRecord): void {
  const typeName = convertSnToType(device.sn);
  const info = convertTypeToObj(typeName, getObjIndex(device, typeName)) ?? unKnowObj;
  device.deviceType = typeName;
  device.attachInfo = info;
  initStateInfo(device);
  if (!info.getDeviceIcon) return;
  const { function: state, configuration } = stateOf(device);
  device.attachInfo = withIcons(
    info,
    info.getDeviceIcon(selectedNumber(configuration["icon"]) ?? state["rollingCurtain"]),
  );
}

/**
 * Sets `offlineState`: that of the gateway if there is one. What the device itself last reported is saved in
 * `saysOffline`.
 */
export function addDeviceState(device: DeviceRecord): void {
  device.saysOffline = device.offline === true;
  const gateway = AppData.gatewayMap.get(device.gatewayDeviceKey ?? "");
  device.offlineState = gateway ? (gateway.offline ?? false) : (device.offline ?? device.offlineState);
}

/** Meters contain their readings and get no state. */
export function addAttachInfoMeter(meter: MeterRecord, typeName: string): void {
  meter.deviceType = typeName;
  meter.attachInfo = convertTypeToObj(typeName) ?? unKnowObj;
}
