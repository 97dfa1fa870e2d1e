import { parseRecord, recordsIn } from "#app/base/parseJson";
import type { Fields, VdeviceRecord } from "#app/base/records";
import { sameId } from "#app/base/sameId";

/** The room of a host, as all music pages get it. */
export interface MusicRoomData {
  roomId: string;
  roomName: string | undefined;
  deviceIp: string;
}

/**
 * The room that a card of the home stands for, with its host. Another host may have a room of the same id: the card's own
 * one wins, then whoever was found last.
 */
export function findMusicRoom(hosts: Fields[], { remark, masterDeviceKey }: VdeviceRecord) {
  const wanted = parseRecord(remark)?.["roomId"];
  const found = hosts.flatMap((host) => {
    const room = recordsIn(host["backgroundMusicRoomList"]).find(({ roomId }) => sameId(roomId, wanted));
    return room ? [{ host, room }] : [];
  });
  return found.findLast(({ host }) => host["deviceId"] === masterDeviceKey) ?? found.at(-1);
}
