import type { Fields, Id, VdeviceRecord } from "#app/base/records";

/** A virtual device while its settings are edited. The records in the model don't change. */
export interface VirtualConfigRow {
  alias?: string;
  channel: number;
  roomId?: number;
  type: number;
  /** 2 for a favorite. */
  commonFlag?: Id | null;
  vdeviceId?: Id;
  /** Only for remotes that are stored in the cloud. */
  id?: Id;
  /** The load of the channel, from 1. `null` if the cloud's record has none. */
  vDeviceIcon?: number | null;
  /** For indoor units: the number of their outdoor unit. */
  outdoorAddr?: Id;
  /** For rooms of a music host: JSON with the host's id of the room. */
  remark?: string;
}

/** Source of a row: a record of the cloud, the model or the cache. */
export type VirtualRowSource = Partial<Omit<VdeviceRecord, "vDeviceIcon">> & { vDeviceIcon?: Id | null };

export function toConfigRow({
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
}: VirtualRowSource): VirtualConfigRow {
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

/** Returns the fields of a row that every save contains. `undefined` ones are omitted from the request. */
export const toSavedFields = ({ alias, channel, roomId, type, commonFlag }: VirtualConfigRow): Fields => ({
  alias,
  channel,
  roomId,
  type,
  commonFlag,
});
