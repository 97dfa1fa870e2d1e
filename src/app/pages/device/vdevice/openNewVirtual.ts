import type { DeviceRecord, Id } from "#app/base/records";
import type { Navigator } from "#app/navigation/stack";
import type { VirtualConfigRow } from "./VirtualConfigRow";

export interface NewVirtualInputs {
  /** The list under way, which the chosen channel joins. */
  selectDeviceList: VirtualConfigRow[];
  callBack(list: VirtualConfigRow[]): void;
  maxNumber: number;
  roomId?: Id;
  deviceType?: string;
  /** What is offered, where a master's own channels don't tell. */
  candidates?: VirtualConfigRow[];
}

export interface MasterInputs extends NewVirtualInputs {
  deviceData: Pick<DeviceRecord, "deviceKey">;
}

/** Offers what the master can still get. Remotes that the cloud holds have a page of their own. */
export const openNewVirtual = (navigator: Navigator, isHeldByCloud: boolean, inputs: MasterInputs): void =>
  navigator.push({
    name: "AddNewVirtualPage",
    component: isHeldByCloud ? "AddNewVirtualInfraredPage" : "AddNewVirtualPage",
    params: inputs,
  });

/** Offers the rooms of a music host. */
export const openNewMusicRoom = (navigator: Navigator, inputs: NewVirtualInputs): void =>
  navigator.push({ name: "AddNewVirtualBackgroundMusicPage", component: "AddNewVirtualPage", params: inputs });
