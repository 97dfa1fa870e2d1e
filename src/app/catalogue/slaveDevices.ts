import type { AttachInfo } from "#app/base/attachInfo";
import type { DeviceRecord, HomeRecord, Id, VdeviceRecord } from "#app/base/records";
import { sameId } from "#app/base/sameId";
import { AppData } from "#app/model/AppData";
import { isEng, textInContext } from "#app/translation/appText";
import { commandTarget, isVirtual } from "./commandTarget";

/** A device or channel that another device switches directly, in the format in which that device stores it. */
export interface SlaveDevice {
  /** Channel of the device that switches. */
  channel: 1;
  slave_deviceKey: string;
  /** Channel to switch, 0 for none. */
  slave_channel: Id;
}

/** A device behind a gateway, or a channel of one. */
export type GatewayChild = DeviceRecord | VdeviceRecord;

/**
 * Returns the channel as a number, 1 if it isn't one: devices without channels may have the name of their transport
 * there, such as "plc". Indoor units count from 0.
 */
export function channelNumber(channel: Id | null | undefined): number {
  const number = Number.parseInt(String(channel), 10);
  return Number.isNaN(number) ? 1 : number;
}

export const toSlaveEntry = (record: GatewayChild): SlaveDevice => ({
  channel: 1,
  slave_deviceKey: commandTarget(record).deviceKey,
  slave_channel: channelNumber(record.channel) || 1,
});

/** Returns the records that are stored as slaves, in the stored order. */
export const slavesAmong = <T extends GatewayChild>(records: readonly T[], kept: readonly SlaveDevice[]): T[] =>
  kept.flatMap(({ slave_deviceKey, slave_channel }) =>
    records.filter((record) => {
      const entry = toSlaveEntry(record);
      return entry.slave_deviceKey === slave_deviceKey && sameId(entry.slave_channel, slave_channel);
    }),
  );

const hasRoom = ({ roomId }: HomeRecord): boolean => AppData.roomMap.has(String(roomId));

export const devicesBehind = (
  gatewayKey: string | undefined,
  matches: (kind: AttachInfo, record: GatewayChild) => boolean | undefined,
): GatewayChild[] =>
  [...AppData.deviceMap.values(), ...AppData.vDeviceMap.values()].filter(
    (record) =>
      record.attachInfo &&
      matches(record.attachInfo, record) &&
      !record.attachInfo.hasVdevice &&
      commandTarget(record).gatewayKey === gatewayKey &&
      hasRoom(record),
  );

/** Returns the lamps and single loads behind a gateway that are in a room. */
export const lampsBehind = (gatewayKey: string | undefined): GatewayChild[] =>
  devicesBehind(gatewayKey, ({ isSupportSingleLamp }) => isSupportSingleLamp);

/** Returns the two tracks of a curtain as virtual devices, so that each can be controlled like a channel. */
const tracksOf = (curtain: DeviceRecord): VdeviceRecord[] =>
  [1, 2].map((channel) => ({
    ...(curtain.roomId !== undefined && { roomId: curtain.roomId }),
    ...(curtain.attachInfo && { attachInfo: curtain.attachInfo }),
    vdeviceId: `${curtain.deviceKey}-${channel}`,
    masterDeviceKey: curtain.deviceKey,
    deviceInfo: curtain,
    channel,
    alias: [curtain.alias ?? "", textInContext("curtain", `${channel}路`)].join(isEng() ? " " : ""),
  }));

const hasTracks = (record: GatewayChild): record is DeviceRecord =>
  !isVirtual(record) && (record.attachInfo?.curtain?.motors.length ?? 0) > 1;

/** Replaces each curtain with two tracks by its tracks. */
export const splitIntoTracks = (records: readonly GatewayChild[]): GatewayChild[] =>
  records.flatMap((record) => (hasTracks(record) ? tracksOf(record) : [record]));

/** Returns the lamps or curtains behind a gateway that a panel with six buttons can control. */
export const sixKeyLoadsBehind = (gatewayKey: string | undefined, load: "light" | "curtains"): GatewayChild[] =>
  splitIntoTracks(devicesBehind(gatewayKey, ({ sixKeyTouchSupport }) => sixKeyTouchSupport === load));

/** Returns the name of the device or channel that a panel switches, `undefined` if it was deleted. */
export function slaveName(
  gatewayKey: string | undefined,
  { slave_deviceKey = "", slave_channel }: Partial<Omit<SlaveDevice, "channel">>,
): string | undefined {
  const device = AppData.deviceMap.get(slave_deviceKey);
  const master = device?.gatewayDeviceKey === gatewayKey ? device : AppData.gatewayMap.get(slave_deviceKey);
  if (!master) return;
  const isOne = !master.attachInfo?.hasVdevice;
  const channels = isOne && hasTracks(master) ? tracksOf(master) : (master.vdeviceList ?? []);
  const channel = channels.find((each) => sameId(each.channel, slave_channel));
  if (channel || isOne) return (channel ?? master).alias ?? "";
}
