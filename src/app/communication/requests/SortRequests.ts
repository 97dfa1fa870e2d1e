import type { Id, RoomContentEntry } from "#app/base/records";
import {
  ADD_COMMON_ROOM_SCENCE_DEV,
  DLE_COMMON_ROOM_SCENEW_DEV,
  GET_ROOM_SCENCE_DEV_ID_LIST,
  SORT_ROOM_SCENCE_DEV,
  SORT_ROOM_SCENEW_DEV,
} from "../rest/AppUrl";
import { endpoint, standard } from "../rest/endpoint";
import { listIn, maybeId, maybeRecord, ownId, recordIn } from "../rest/reading";

/** A favourite: `type` 1 device, 3 scene, 4 virtual device; the cloud gives the `id`. */
export interface CommonEntry {
  id: Id;
  type: number;
  keyword: Id;
}

const favourites = listIn({ id: maybeId, type: ownId, keyword: ownId });
const houseOrder = recordIn({
  roomList: listIn({ id: maybeId }),
  commonList: favourites,
  /** The contents of each room, by its id. */
  roomContentSortMap: maybeRecord,
});
export type HouseOrder = ReturnType<typeof houseOrder>;

/** The orders that the cloud keeps for the house. */
export const GetRoomScenceDevIdList = endpoint("GET", GET_ROOM_SCENCE_DEV_ID_LIST, standard, () => ({}), houseOrder);

/** Writes a whole order: `type` 2 the rooms by their ids, 1 the favourites by theirs. */
export const SortRoomSceneceOrDev = endpoint(
  "PUT",
  SORT_ROOM_SCENCE_DEV,
  standard,
  (body: { type: 1 | 2; idList: Id[] }) => ({ body }),
);

/** Gives the new entries with their ids. */
export const AddCommonRoomScenceDev = endpoint(
  "POST",
  ADD_COMMON_ROOM_SCENCE_DEV,
  standard,
  (body: { commonList: (Omit<CommonEntry, "id"> & { roomId?: Id })[] }) => ({ body }),
  recordIn({ commonList: favourites }),
);

export const DelCommonRoomSceneDev = endpoint(
  "PUT",
  DLE_COMMON_ROOM_SCENEW_DEV,
  standard,
  (body: { commonList: CommonEntry[] }) => ({ body }),
);

/** Writes the whole order of a room's contents. */
export const UpdateRoomScenceDevSort = endpoint(
  "POST",
  SORT_ROOM_SCENEW_DEV,
  standard,
  (body: { commonList: RoomContentEntry[]; roomId: Id }) => ({ body }),
);
