import type { RoomRecord } from "#app/base/records";
import { sameId } from "#app/base/sameId";
import { isOptionalString } from "#app/base/validators";
import { defaultRoom, newId } from "../house/House";
import { updateSortOrders } from "../house/sortOrders";
import { type CloudCall, type CloudRequest, RequestRejection } from "./CloudRequest";
import { findRoom } from "./find";
import { fieldsIn, idIn, isNonBlankName, isWholeNumber } from "./requestBody";
import { BAD_REQUEST, ROOM_NOT_DELETABLE } from "./resultCodes";

const roomFields = { roomName: isNonBlankName, imageId: isWholeNumber };

/** The first room of a house becomes its default room. */
function add({ home, body }: CloudCall): unknown {
  const { house } = home;
  const fields = fieldsIn(body, roomFields);
  if (!fields["roomName"]) throw new RequestRejection(BAD_REQUEST);
  const status = house.rooms.size === 0 ? "1" : "0";
  const room: RoomRecord = { roomId: newId(house), houseId: house.record.houseId, imageId: 0, ...fields, status };
  house.rooms.set(String(room.roomId), room);
  home.sendNotice("addRoom", room);
  return { data: room };
}

function update({ home, body }: CloudCall): unknown {
  const room = findRoom(home.house, idIn(body, "roomId"));
  home.sendNotice("updateRoom", Object.assign(room, fieldsIn(body, roomFields)));
  return {};
}

/** Moves devices and meters to the default room, deletes channels, and leaves scenes without a room. */
function remove({ home, body }: CloudCall): unknown {
  const { house } = home;
  const room = findRoom(house, idIn(body, "roomId"));
  if (sameId(room.status, 1)) throw new RequestRejection(ROOM_NOT_DELETABLE);
  const { roomId } = defaultRoom(house)!;
  const isInside = (item: { roomId?: unknown }) => sameId(item.roomId as string, room.roomId);

  house.rooms.delete(String(room.roomId));
  for (const { record } of [...house.devices.values(), ...house.gateways.values()]) {
    if (isInside(record)) record.roomId = roomId;
    if (record.vdeviceList) record.vdeviceList = record.vdeviceList.filter((channel) => !isInside(channel));
  }
  for (const scene of house.scenes.values()) if (isInside(scene)) scene["roomId"] = "";
  const meters = house.meters.filter(isInside);
  for (const meter of meters) meter.roomId = roomId;
  updateSortOrders(house);
  home.sendNotice("delRoomNew", room);
  for (const meter of meters) home.sendNotice("updateMeter", meter);
  return {};
}

function updateHouse({ home, body }: CloudCall): unknown {
  const { record } = home.house;
  if (!sameId(record.houseId, idIn(body, "houseId"))) throw new RequestRejection(BAD_REQUEST);
  home.sendNotice(
    "updateHouse",
    Object.assign(record, fieldsIn(body, { name: isNonBlankName, location: isOptionalString })),
  );
  return {};
}

export const roomRequests: CloudRequest[] = [
  { name: "ADD_ROOM", method: "PUT", path: "/authsec/user/room/add", handle: add },
  { name: "UPDATE_ROOM", method: "PUT", path: "/authsec/user/room/update", handle: update },
  { name: "DELETE_ROOM", method: "PUT", path: "/authsec/user/room/new/delete", handle: remove },
  { name: "UPDATE_HOUSE", method: "PUT", path: "/authsec/user/house/update", handle: updateHouse },
];
