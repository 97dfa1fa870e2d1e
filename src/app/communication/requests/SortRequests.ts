import type { Id, RoomContentEntry } from "../../base/records";
import {
  ADD_COMMON_ROOM_SCENCE_DEV,
  DLE_COMMON_ROOM_SCENEW_DEV,
  GET_ROOM_SCENCE_DEV_ID_LIST,
  SORT_ROOM_SCENCE_DEV,
  SORT_ROOM_SCENEW_DEV,
} from "../rest/AppUrl";
import { endpoint, standard } from "../rest/endpoint";

/** A favourite: `type` 1 device, 3 scene, 4 virtual device; the cloud gives the `id`. */
export interface CommonEntry {
  id: Id;
  type: number;
  keyword: Id;
}

/** The orders that the cloud keeps for the house: `roomList`, `commonList` and `roomContentSortMap`. */
export const GetRoomScenceDevIdList = endpoint("GET", GET_ROOM_SCENCE_DEV_ID_LIST, standard, () => ({}));

/** Writes a whole order: `type` 2 the rooms by their ids, 1 the favourites by theirs. */
export const SortRoomSceneceOrDev = endpoint(
  "PUT",
  SORT_ROOM_SCENCE_DEV,
  standard,
  (body: { type: 1 | 2; idList: Id[] }) => ({ body }),
);

/** Gives the new entries with their ids: `commonList`. */
export const AddCommonRoomScenceDev = endpoint(
  "POST",
  ADD_COMMON_ROOM_SCENCE_DEV,
  standard,
  (body: { commonList: (Omit<CommonEntry, "id"> & { roomId?: Id })[] }) => ({ body }),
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
