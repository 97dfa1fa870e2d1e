import { recordsIn } from "../../../base/parseJson";
import type { DeviceRecord, Fields, Id, VdeviceRecord } from "../../../base/records";
import { sameId } from "../../../base/sameId";
import { isFourWaySwitch } from "../../../catalogue/kindGroups";
import { AppData } from "../../../model/AppData";
import { stateOf } from "../../../model/stateInfo";

/** An actuator's channel that a floor-heating panel switches, as the panel keeps it. */
export interface SlaveChannel {
  slave_deviceKey: string;
  /** 0: none. */
  slave_channel: Id;
}

export const readSlaveChannels = (panel: DeviceRecord): SlaveChannel[] =>
  recordsIn(stateOf(panel).configuration["slave_device_configlist"]) as SlaveChannel[];

/** The panel itself has one channel, which is called 1. */
export const writeSlaveChannels = (channels: readonly SlaveChannel[]): Fields => ({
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

export const isBoundTo = ({ slave_deviceKey, slave_channel }: SlaveChannel, channel: VdeviceRecord): boolean =>
  slave_deviceKey === channel.masterDeviceKey && sameId(slave_channel, channel.channel);
