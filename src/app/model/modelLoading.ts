import type { DeviceRecord, HouseRecord } from "../base/records";

/** Steps of a load that stand above the model: the entry hands them in at start. */
export interface LoadingSteps {
  addAttachInfo(device: DeviceRecord): void;
  addDeviceState(device: DeviceRecord): void;
  addAttachInfos(): void;
  roomSortAction(): void;
}

let steps: LoadingSteps;

export function setLoadingSteps(own: LoadingSteps): void {
  steps = own;
}

/** Fills the model from the cloud's house list. */
export function DataClassification(_houseList: HouseRecord[] | undefined): void {
  steps.addAttachInfos();
}

/** Completes the model after its maps were filled from the phone's cache. */
export function DataClassificationBySQL(): void {
  steps.addAttachInfos();
}
