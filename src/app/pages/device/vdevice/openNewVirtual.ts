import type { DeviceRecord, Id } from "#app/base/records";
import type { Navigator } from "#app/navigation/stack";
import type { VirtualConfigRow } from "./VirtualConfigRow";

export interface NewVirtualInputs {
  /** The list that is being edited, to which the selected channel is added. */
  selectDeviceList: VirtualConfigRow[];
  callBack(list: VirtualConfigRow[]): void;
  maxNumber: number;
  roomId?: Id;
  deviceType?: string;
  /** The channels to choose from. Defaults to the free ones of the master. */
  candidates?: VirtualConfigRow[];
}

export interface MasterInputs extends NewVirtualInputs {
  deviceData: Pick<DeviceRecord, "deviceKey">;
}

/**
 * Opens the page for adding a virtual device to a master. Remotes that are stored in the cloud have a separate page.
 */
export const openNewVirtual = (navigator: Navigator, isHeldByCloud: boolean, inputs: MasterInputs): void =>
  navigator.push({
    name: "AddNewVirtualPage",
    component: isHeldByCloud ? "AddNewVirtualInfraredPage" : "AddNewVirtualPage",
    params: inputs,
  });

/** Opens the page for adding a room of a music host. */
export const openNewMusicRoom = (navigator: Navigator, inputs: NewVirtualInputs): void =>
  navigator.push({ name: "AddNewVirtualBackgroundMusicPage", component: "AddNewVirtualPage", params: inputs });
