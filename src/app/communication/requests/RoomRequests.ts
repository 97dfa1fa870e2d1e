import type { Id } from "#app/base/records";
import { ADD_ROOM, DELETE_ROOM, UPDATE_ROOM } from "../rest/AppUrl";
import { endpoint, standardHeaders } from "../rest/endpoint";
import { maybeId, recordWith } from "../rest/replyParsers";

/* They change nothing on the phone: what they did comes back as a notice. */

interface NewRoom {
  roomName: string;
  houseId?: Id;
  /** -1: a photo of the user's own, which stays on the phone. */
  imageId: number;
}

/** Gives the new room's id. */
export const addRoom = endpoint(
  "PUT",
  ADD_ROOM,
  standardHeaders,
  ({ roomName, houseId, imageId }: NewRoom) => ({ body: { roomName, houseId, imageId } }),
  recordWith({ data: recordWith({ roomId: maybeId }) }),
);

export const updateRoom = endpoint(
  "PUT",
  UPDATE_ROOM,
  standardHeaders,
  ({ roomId, imageId, roomName }: Omit<NewRoom, "houseId"> & { roomId: Id }) => ({
    body: { roomId, imageId, roomName },
  }),
);

/** Its devices move to the default room; the channels that were placed in it are deleted. */
export const deleteRoom = endpoint(
  "PUT",
  DELETE_ROOM,
  standardHeaders,
  ({ houseId, roomId }: { houseId?: Id; roomId: Id }) => ({ body: { houseId, roomId } }),
);
