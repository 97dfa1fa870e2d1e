import type { Id } from "#app/base/records";
import { ADD_ROOM, DELETE_ROOM, UPDATE_ROOM } from "../rest/AppUrl";
import { endpoint, standard } from "../rest/endpoint";
import { maybeId, recordIn } from "../rest/reading";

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
  standard,
  ({ roomName, houseId, imageId }: NewRoom) => ({ body: { roomName, houseId, imageId } }),
  recordIn({ data: recordIn({ roomId: maybeId }) }),
);

export const updateRoom = endpoint(
  "PUT",
  UPDATE_ROOM,
  standard,
  ({ roomId, imageId, roomName }: Omit<NewRoom, "houseId"> & { roomId: Id }) => ({
    body: { roomId, imageId, roomName },
  }),
);

/** Its devices move to the default room; the channels that were placed in it are deleted. */
export const deleteRoom = endpoint(
  "PUT",
  DELETE_ROOM,
  standard,
  ({ houseId, roomId }: { houseId?: Id; roomId: Id }) => ({ body: { houseId, roomId } }),
);
