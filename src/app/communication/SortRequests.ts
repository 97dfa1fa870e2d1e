import { GET_ROOM_SCENCE_DEV_ID_LIST } from "./AppUrl";
import { endpoint, standard } from "./endpoint";

/** The orders that the cloud keeps for the house: `roomList`, `commonList` and `roomContentSortMap`. */
export const GetRoomScenceDevIdList = endpoint("GET", GET_ROOM_SCENCE_DEV_ID_LIST, standard, () => ({}));
