import { convertSnToType } from "#app/base/DeviceType";
import type { DeviceRecord, Fields, HouseRecord } from "#app/base/records";
import { convertTypeToObj } from "#app/catalogue/attachDevice";
import { AppData, cleanMobileMemory } from "#app/model/AppData";
import { DataClassification, setLoadingSteps } from "#app/model/modelLoading";
import { parseState } from "#app/model/stateInfo";

/** Serial numbers of some device families. */
export const SN = {
  gateway: "31731010101x",
  fourInchGateway: "31731020006x",
  indoorUnit: "31751010001x",
  lamp: "31711020001x",
  switches: "31711050001x",
};

/** Adds type name and descriptor, but not the default state of the kind: tests then see only what they have stored. */
function addAttachInfo(device: DeviceRecord): void {
  device.deviceType = convertSnToType(device.sn);
  device.attachInfo = convertTypeToObj(device.deviceType);
  device.stateInfo = JSON.stringify(parseState(device.stateInfo));
}

/** Loads a house into the empty model. */
export function loadTestHouse(house: Fields = {}): void {
  cleanMobileMemory();
  setLoadingSteps({
    addAttachInfo,
    addDeviceState() {},
    addAttachInfos: () => [...AppData.gatewayMap.values(), ...AppData.intercomMap.values()].forEach(addAttachInfo),
    roomSortAction() {},
  });
  DataClassification([{ houseId: 5, ...house } as HouseRecord]);
}
