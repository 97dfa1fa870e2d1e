import type { Id } from "#app/base/records";
import { ADD_ROOM, DELETE_ROOM, UPDATE_ROOM } from "../rest/AppUrl";
import { endpoint, standardHeaders } from "../rest/endpoint";
import { maybeId, recordWith } from "../rest/replyParsers";

/* These requests don't change the model: their changes arrive as notices. */

interface NewRoom {
  roomName: string;
  houseId?: Id;
  /** -1 for the user's own photo, which is stored only on the phone. */
  imageId: number;
}

/** Adds a room, and returns its id. */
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

/** Deletes a room. Its devices move to the default room, its channels are deleted. */
export const deleteRoom = endpoint(
  "PUT",
  DELETE_ROOM,
  standardHeaders,
  ({ houseId, roomId }: { houseId?: Id; roomId: Id }) => ({ body: { houseId, roomId } }),
);
