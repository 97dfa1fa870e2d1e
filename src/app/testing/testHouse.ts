import { convertSnToType } from "#app/base/DeviceType";
import type { Fields, HouseRecord } from "#app/base/records";
import { cleanMobileMemory } from "#app/model/AppData";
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

/** Loads a house into the empty model. In its small fake of the catalogue, only four-way switches have channels. */
export function loadTestHouse(house: Fields = {}): void {
  cleanMobileMemory();
  setLoadingSteps({
    addAttachInfo(device) {
      device.deviceType = convertSnToType(device.sn);
      device.attachInfo = { hasVdevice: device.sn === SN.switches } as never;
      device.stateInfo = JSON.stringify(parseState(device.stateInfo));
    },
    addDeviceState() {},
    addAttachInfos() {},
    roomSortAction() {},
  });
  DataClassification([{ houseId: 5, ...house } as HouseRecord]);
}
