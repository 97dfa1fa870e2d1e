import type { Fields, Id, VdeviceRecord } from "#app/base/records";

/** A virtual device while its settings are edited. The model's own records stay as they are. */
export interface VirtualConfigRow {
  alias?: string;
  channel: number;
  roomId?: number;
  type: number;
  /** 2: among the favourites. */
  commonFlag?: Id | null;
  vdeviceId?: Id;
  /** Remotes that the cloud holds. */
  id?: Id;
  /** What the channel drives, from 1 on; null when the cloud's record names nothing. */
  vDeviceIcon?: number | null;
  /** Indoor units: their outdoor unit. */
  outdoorAddr?: Id;
  /** Rooms of a music host: by which id the host knows it. */
  remark?: string;
}

/** What a row is made from: a record of the cloud, the model or the phone's cache. */
export type Delivered = Partial<Omit<VdeviceRecord, "vDeviceIcon">> & { vDeviceIcon?: Id | null };

export function rowOf({
  alias,
  channel,
  roomId,
  type,
  commonFlag,
  vdeviceId,
  id,
  vDeviceIcon,
  icon,
  outdoorAddr,
  remark,
}: Delivered): VirtualConfigRow {
  const kind = vDeviceIcon ?? icon ?? null;
  return {
    alias,
    channel: Number(channel),
    roomId: roomId ? Number(roomId) : undefined,
    type: Number(type),
    commonFlag,
    vdeviceId,
    id,
    vDeviceIcon: kind === null ? null : Number(kind),
    outdoorAddr,
    remark,
  };
}

/** What every save tells of a row; what the row has no value for stays out. */
export const toSave = ({ alias, channel, roomId, type, commonFlag }: VirtualConfigRow): Fields => ({
  alias,
  channel,
  roomId,
  type,
  commonFlag,
});
