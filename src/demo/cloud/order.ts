import type { CommonUseEntry, Fields, Id, RoomContentEntry } from "#app/base/records";
import { sameId } from "#app/base/sameId";
import { hasFields, isId } from "#app/base/validators";
import { orderedFirst } from "#app/model/orderedFirst";
import type { Home } from "../home/Home";
import { sortableItems, storedOrderKey, toStoredOrderEntry, updateSortOrders } from "../house/sortOrders";
import { type CloudCall, type CloudRequest, RequestRejection } from "./CloudRequest";
import { findRoom } from "./find";
import { idIn, listIn } from "./requestBody";
import { BAD_REQUEST } from "./resultCodes";
import { sendUpdateNotice } from "./sendNotices";

const isEntry = hasFields({ type: isId, keyword: isId });

/** Phones get no notice of changed sort orders. They request them. */
function sortOrders({ house }: Home): unknown {
  const sorted = [...house.rooms].filter(([, room]) => room.roomSenenDevSortList);
  return {
    roomList: [...house.rooms.values()].map(({ roomId }) => ({ id: roomId })),
    commonList: house.common,
    roomContentSortMap: Object.fromEntries(sorted.map(([roomId, room]) => [roomId, room.roomSenenDevSortList])),
  };
}

/** Ignores ids that another phone has deleted in the meantime. */
function sort({ home: { house }, body }: CloudCall): unknown {
  const type = idIn(body, "type");
  const order = listIn<Id>(body, "idList", isId);
  if (type === "2") house.rooms = new Map(orderedFirst(house.rooms, order, ([roomId]) => roomId));
  else if (type === "1") house.common = orderedFirst(house.common, order, (entry) => entry.id);
  else throw new RequestRejection(BAD_REQUEST);
  return {};
}

/** Adds the entries to the favorites, or removes them. Returns the records of those that exist. */
function mark({ home, body }: CloudCall, commonFlag: 1 | 2): Fields[] {
  const items = sortableItems(home.house, "common");
  const matches = listIn<RoomContentEntry>(body, "commonList", isEntry).map((entry) =>
    items.get(storedOrderKey(entry)),
  );
  if (commonFlag === 2 && matches.includes(undefined)) throw new RequestRejection(BAD_REQUEST);
  const records = matches.filter((record) => record !== undefined);
  const changed = records.filter((record) => !sameId(record["commonFlag"], commonFlag));
  for (const record of changed) record["commonFlag"] = commonFlag;
  updateSortOrders(home.house);
  for (const record of changed) sendUpdateNotice(home, record);
  return records;
}

function add(call: CloudCall): unknown {
  const names = new Set(mark(call, 2).map((record) => storedOrderKey(toStoredOrderEntry(record, "common"))));
  const commonList: CommonUseEntry[] = call.home.house.common.filter((entry) => names.has(storedOrderKey(entry)));
  return { commonList };
}

function remove(call: CloudCall): unknown {
  mark(call, 1);
  return {};
}

function sortRoom({ home: { house }, body }: CloudCall): unknown {
  const room = findRoom(house, idIn(body, "roomId"));
  const items = sortableItems(house, "room");
  const matches = listIn<RoomContentEntry>(body, "commonList", isEntry).map((entry) =>
    items.get(storedOrderKey(entry)),
  );
  room.roomSenenDevSortList = matches.flatMap((record) => (record ? [toStoredOrderEntry(record, "room")] : []));
  return {};
}

export const orderRequests: CloudRequest[] = [
  {
    name: "GET_ROOM_SCENCE_DEV_ID_LIST",
    method: "GET",
    path: "/authsec/user/common/list",
    handle: ({ home }) => sortOrders(home),
  },
  { name: "SORT_ROOM_SCENCE_DEV", method: "PUT", path: "/authsec/user/updateSequence", handle: sort },
  { name: "ADD_COMMON_ROOM_SCENCE_DEV", method: "POST", path: "/authsec/user/common/add", handle: add },
  { name: "DLE_COMMON_ROOM_SCENEW_DEV", method: "PUT", path: "/authsec/user/common/delete", handle: remove },
  { name: "SORT_ROOM_SCENEW_DEV", method: "POST", path: "/authsec/user/common/updateRoomSort", handle: sortRoom },
];
