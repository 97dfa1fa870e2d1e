import type { DeviceRecord } from "../../../base/records";
import type { Navigator } from "../../../navigation/stack";
import type { SlaveChannel } from "./slaveChannels";

export interface ChannelChoice {
  /** The panel that is to switch them. */
  deviceData: DeviceRecord;
  configList: readonly SlaveChannel[];
  saveDeviceListAction(channels: SlaveChannel[]): void;
}

export const openChannelChoice = (navigator: Navigator, choice: ChannelChoice): void =>
  navigator.push({
    name: "ElecFloorHeatingTemControlPanelChoicePage",
    component: "ElecFloorHeatingTemControlPanelChoicePage",
    params: choice,
  });
