import type { Fields, Id, VdeviceRecord } from "#app/base/records";
import { sameId } from "#app/base/sameId";
import { hasFields, isId, isOptionalString, optional, type Validator } from "#app/base/validators";
import type { Device } from "../devices/Device";
import type { Home } from "../home/Home";
import { newId } from "../house/House";
import { updateSortOrders } from "../house/sortOrders";
import { type CloudCall, type CloudRequest, RequestRejection } from "./CloudRequest";
import { findDevice, findVdevice } from "./find";
import { fieldsIn, idIn, isFavoriteFlag, isNonBlankName, isWholeNumber, listIn } from "./requestBody";
import { BAD_REQUEST } from "./resultCodes";
import { sendChannelNotice } from "./sendNotices";

/** Set-up pages send `null` for missing values. */
export const channelFields: Record<string, Validator> = {
  alias: isNonBlankName,
  channel: isWholeNumber,
  type: isWholeNumber,
  roomId: optional(isId),
  commonFlag: optional(isFavoriteFlag),
  icon: optional(isId),
  remark: isOptionalString,
};
const remoteFields: Record<string, Validator> = {
  ...channelFields,
  controlType: isId,
  category: optional(isId),
  remoteIndexId: optional(isId),
  layout: isOptionalString,
};
const isNewChannel = hasFields({ alias: isNonBlankName, channel: isWholeNumber, type: isWholeNumber });

export function newVdevice({ house }: Home, masterDeviceKey: string, fields: Fields): VdeviceRecord {
  const { roomId } = findDevice(house, masterDeviceKey).record;
  const vdeviceId = newId(house);
  return { vdeviceId, id: vdeviceId, masterDeviceKey, roomId, commonFlag: 1, ...fields };
}

/**
 * Replaces a master's whole list. Existing channels keep their id and the fields that the request lacks, except for
 * `icon` (the connected load).
 */
function replaceAll({ home, body }: CloudCall): unknown {
  const masterDeviceKey = idIn(body, "masterDeviceKey");
  const { record } = findDevice(home.house, masterDeviceKey);
  const rows = listIn(body, "vdeviceList", isNewChannel).map((row) => fieldsIn(row, channelFields));
  const existing = [...(record.vdeviceList ?? [])];
  record.vdeviceList = rows.map((row) => {
    const index = existing.findIndex(({ channel }) => sameId(channel, row["channel"]));
    return index < 0
      ? newVdevice(home, masterDeviceKey, row)
      : { ...existing.splice(index, 1)[0], icon: undefined, ...row };
  });
  updateSortOrders(home.house);
  sendChannelNotice(home, "addVdevice", masterDeviceKey);
  return {};
}

function list({ home, body }: CloudCall): unknown {
  const { vdeviceList = [] } = findDevice(home.house, idIn(body, "masterDeviceKey")).record;
  return { vDeviceList: vdeviceList };
}

/** Adds a virtual device to its master. */
export function addVdevice(home: Home, { record }: Device, vdevice: VdeviceRecord): void {
  record.vdeviceList = [...(record.vdeviceList ?? []), vdevice];
  updateSortOrders(home.house);
  sendChannelNotice(home, "addVdevice", record.deviceKey);
}

function addRemote({ home, body }: CloudCall): unknown {
  const master = findDevice(home.house, idIn(body, "masterDeviceKey"));
  if (!isNewChannel(body)) throw new RequestRejection(BAD_REQUEST);
  const remote = newVdevice(home, master.record.deviceKey, fieldsIn(body, remoteFields));
  addVdevice(home, master, remote);
  return { id: remote.id };
}

/** Updates fields of several virtual devices, or none if a value is invalid. Returns the updated devices. */
export function updateVdevices({ house }: Home, rows: Fields[], checks: Record<string, Validator>): VdeviceRecord[] {
  const changes = rows.map((row) => ({ ...findVdevice(house, row["id"]), values: fieldsIn(row, checks) }));
  for (const { vdevice, values } of changes) Object.assign(vdevice, values);
  updateSortOrders(house);
  return changes.map(({ vdevice }) => vdevice);
}

function updateRemotes({ home, body }: CloudCall): unknown {
  const written = updateVdevices(home, listIn(body, "vdeviceList", hasFields({ id: isId })), remoteFields);
  const masters = new Set(written.map(({ masterDeviceKey }) => masterDeviceKey));
  for (const master of masters) sendChannelNotice(home, "updateVdevice", master);
  return {};
}

/** Removes a virtual device from its master. */
export function removeVdevice({ house }: Home, vdeviceId: Id): VdeviceRecord {
  const { master, vdevice } = findVdevice(house, vdeviceId);
  master.record.vdeviceList = master.record.vdeviceList?.filter((other) => other !== vdevice);
  updateSortOrders(house);
  return vdevice;
}

function removeRemote({ home, body }: CloudCall): unknown {
  const { masterDeviceKey } = removeVdevice(home, idIn(body, "id"));
  sendChannelNotice(home, "delVdevice", masterDeviceKey);
  return {};
}

export const vdeviceRequests: CloudRequest[] = [
  { name: "MANAGE_VIRTUAL_DEVICE", method: "PUT", path: "/authsec/user/vdevice/add", handle: replaceAll },
  { name: "QUERY_VDEVICE_USE_DK", method: "PUT", path: "/authsec/user/vdevice/get", handle: list },
  { name: "ADD_VIRTUAL_INFRARED", method: "POST", path: "/authsec/user/vdevice/add2", handle: addRemote },
  { name: "UPDATE_VIRTUAL_INFRARED", method: "POST", path: "/authsec/user/vdevice/update2", handle: updateRemotes },
  { name: "DELETE_VIRTUAL_INFRARED", method: "POST", path: "/authsec/user/vdevice/delete2", handle: removeRemote },
];
