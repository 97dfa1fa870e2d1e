import { parseRecord, recordsIn } from "#app/base/parseJson";
import type { Fields, VdeviceRecord } from "#app/base/records";
import { sameId } from "#app/base/sameId";

/** A room of a host, as all music pages get it. */
export interface MusicRoomData {
  roomId: string;
  roomName: string | undefined;
  deviceIp: string;
}

/**
 * Returns the room that belongs to a card, and its host. If several hosts have a room with this id, the card's own host
 * is preferred, then the one that was found last.
 */
export function findMusicRoom(hosts: Fields[], { remark, masterDeviceKey }: VdeviceRecord) {
  const roomIdOfCard = parseRecord(remark)?.["roomId"];
  const matches = hosts.flatMap((host) => {
    const room = recordsIn(host["backgroundMusicRoomList"]).find(({ roomId }) => sameId(roomId, roomIdOfCard));
    return room ? [{ host, room }] : [];
  });
  return matches.findLast(({ host }) => host["deviceId"] === masterDeviceKey) ?? matches.at(-1);
}
