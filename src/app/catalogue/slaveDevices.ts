import type { AttachInfo } from "#app/base/attachInfo";
import type { DeviceRecord, HomeRecord, Id, VdeviceRecord } from "#app/base/records";
import { sameId } from "#app/base/sameId";
import { AppData } from "#app/model/AppData";
import { isEng, textAbout } from "#app/translation/appText";
import { commandTarget, isVirtual } from "./commandTarget";

/** A device or channel that another device switches by itself, as that one keeps it. */
export interface SlaveDevice {
  /** The one channel of the device that switches. */
  channel: 1;
  slave_deviceKey: string;
  /** 0: none. */
  slave_channel: Id;
}

/** What can be switched so: it hangs on a gateway, and has a channel if that isn't its only one. */
export type Slave = DeviceRecord | VdeviceRecord;

/** A device without channels may name the line that it hangs on, or nothing; indoor units count from 0. */
export function channelNumber(channel: Id | null | undefined): number {
  const number = Number.parseInt(String(channel), 10);
  return Number.isNaN(number) ? 1 : number;
}

export const toSlaveEntry = (record: Slave): SlaveDevice => ({
  channel: 1,
  slave_deviceKey: commandTarget(record).deviceKey,
  slave_channel: channelNumber(record.channel) || 1,
});

/** Those of the records that are kept as slaves, in the order in which they are. */
export const slavesAmong = <T extends Slave>(records: readonly T[], kept: readonly SlaveDevice[]): T[] =>
  kept.flatMap(({ slave_deviceKey, slave_channel }) =>
    records.filter((record) => {
      const own = toSlaveEntry(record);
      return own.slave_deviceKey === slave_deviceKey && sameId(own.slave_channel, slave_channel);
    }),
  );

const hasRoom = ({ roomId }: HomeRecord): boolean => AppData.roomMap.has(String(roomId));

export const devicesBehind = (
  gatewayKey: string | undefined,
  fits: (kind: AttachInfo, record: Slave) => boolean | undefined,
): Slave[] =>
  [...AppData.deviceMap.values(), ...AppData.vDeviceMap.values()].filter(
    (record) =>
      record.attachInfo &&
      fits(record.attachInfo, record) &&
      !record.attachInfo.hasVdevice &&
      commandTarget(record).gatewayKey === gatewayKey &&
      hasRoom(record),
  );

/** The lamps and single loads behind a gateway, as far as they have a room to be found in. */
export const lampsBehind = (gatewayKey: string | undefined): Slave[] =>
  devicesBehind(gatewayKey, ({ isSupportSingleLamp }) => isSupportSingleLamp);

/** The tracks of a curtain with two, each to be driven like a channel. */
const tracksOf = (curtain: DeviceRecord): VdeviceRecord[] =>
  [1, 2].map((channel) => ({
    ...(curtain.roomId !== undefined && { roomId: curtain.roomId }),
    ...(curtain.attachInfo && { attachInfo: curtain.attachInfo }),
    vdeviceId: `${curtain.deviceKey}-${channel}`,
    masterDeviceKey: curtain.deviceKey,
    deviceInfo: curtain,
    channel,
    alias: [curtain.alias ?? "", textAbout("curtain", `${channel}路`)].join(isEng() ? " " : ""),
  }));

const hasTracks = (record: Slave): record is DeviceRecord =>
  !isVirtual(record) && (record.attachInfo?.curtain?.motors.length ?? 0) > 1;

/** Curtains with two tracks as both of these. */
export const splitTracks = (records: readonly Slave[]): Slave[] =>
  records.flatMap((record) => (hasTracks(record) ? tracksOf(record) : [record]));

/** The lamps or the curtains behind a gateway that a panel with six keys can drive. */
export const sixKeyLoadsBehind = (gatewayKey: string | undefined, load: "light" | "curtains"): Slave[] =>
  splitTracks(devicesBehind(gatewayKey, ({ sixKeyTouchSupport }) => sixKeyTouchSupport === load));

/** What people call the device or channel that a panel switches, as long as the home has it. */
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
