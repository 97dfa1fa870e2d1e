import { recordsIn } from "../../../base/parseJson";
import type { DeviceRecord, Fields, VdeviceRecord } from "../../../base/records";
import { isFourWaySwitch } from "../../../catalogue/kindGroups";
import type { SlaveDevice } from "../../../catalogue/slaveDevices";
import { AppData } from "../../../model/AppData";
import { stateOf } from "../../../model/stateInfo";

/** The actuator's channels that a floor-heating panel switches. */
export const readSlaveChannels = (panel: DeviceRecord): SlaveDevice[] =>
  recordsIn(stateOf(panel).configuration["slave_device_configlist"]) as SlaveDevice[];

export const writeSlaveChannels = (channels: readonly SlaveDevice[]): Fields => ({
  slave_device_configlist: channels.map(({ slave_deviceKey, slave_channel }) => ({
    channel: 1,
    slave_deviceKey,
    slave_channel: Number(slave_channel) || 0,
  })),
});

/** The channels that a panel on this gateway can switch, as far as they have a room to be found in. */
export const channelsOn = (gatewayKey: string | undefined): VdeviceRecord[] =>
  [...AppData.deviceMap.values()]
    .filter((device) => device.gatewayDeviceKey === gatewayKey && isFourWaySwitch(device))
    .flatMap(({ vdeviceList = [] }) => vdeviceList)
    .filter(({ roomId }) => AppData.roomMap.has(String(roomId)));
