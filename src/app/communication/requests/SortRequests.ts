import type { Id, RoomContentEntry } from "#app/base/records";
import {
  ADD_COMMON_ROOM_SCENCE_DEV,
  DLE_COMMON_ROOM_SCENEW_DEV,
  GET_ROOM_SCENCE_DEV_ID_LIST,
  SORT_ROOM_SCENCE_DEV,
  SORT_ROOM_SCENEW_DEV,
} from "../rest/AppUrl";
import { endpoint, standardHeaders } from "../rest/endpoint";
import { listWith, maybeId, maybeRecord, recordWith, requiredId } from "../rest/replyParsers";

/** A favorite. `type`: 1 device, 3 scene, 4 virtual device. The cloud assigns the `id`. */
export interface CommonEntry {
  id: Id;
  type: number;
  keyword: Id;
}

const favourites = listWith({ id: maybeId, type: requiredId, keyword: requiredId });
const houseOrder = recordWith({
  roomList: listWith({ id: maybeId }),
  commonList: favourites,
  /** The contents of each room, by the room's id. */
  roomContentSortMap: maybeRecord,
});
export type HouseSortOrders = ReturnType<typeof houseOrder>;

/** Loads the sort orders of the house. */
export const GetRoomScenceDevIdList = endpoint(
  "GET",
  GET_ROOM_SCENCE_DEV_ID_LIST,
  standardHeaders,
  () => ({}),
  houseOrder,
);

/** Saves a complete sort order: of the rooms by their ids (`type` 2), or of the favorites by theirs (1). */
export const SortRoomSceneceOrDev = endpoint(
  "PUT",
  SORT_ROOM_SCENCE_DEV,
  standardHeaders,
  (body: { type: 1 | 2; idList: Id[] }) => ({ body }),
);

/** Adds favorites, and returns them with their ids. */
export const AddCommonRoomScenceDev = endpoint(
  "POST",
  ADD_COMMON_ROOM_SCENCE_DEV,
  standardHeaders,
  (body: { commonList: (Omit<CommonEntry, "id"> & { roomId?: Id })[] }) => ({ body }),
  recordWith({ commonList: favourites }),
);

export const DelCommonRoomSceneDev = endpoint(
  "PUT",
  DLE_COMMON_ROOM_SCENEW_DEV,
  standardHeaders,
  (body: { commonList: CommonEntry[] }) => ({ body }),
);

/** Saves the complete sort order of a room's contents. */
export const UpdateRoomScenceDevSort = endpoint(
  "POST",
  SORT_ROOM_SCENEW_DEV,
  standardHeaders,
  (body: { commonList: RoomContentEntry[]; roomId: Id }) => ({ body }),
);
