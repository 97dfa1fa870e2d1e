import type { Fields, Id, VdeviceRecord } from "../../app/base/records";
import { sameId } from "../../app/base/sameId";
import { type Check, id, optional, recordOf, text } from "../../app/communication/shapes";
import type { DemoHome } from "../DemoHome";
import { newId } from "../house/House";
import { settleOrders } from "../house/orders";
import { type CloudCall, type CloudRequest, Refusal } from "./CloudRequest";
import { findDevice } from "./find";
import { fieldsIn, idIn, isMark, listIn, name } from "./given";
import { BAD_REQUEST, NO_SUCH_DEVICE } from "./resultCodes";
import { tellOfChannels } from "./tell";

/** A set-up view sends null for what a row lacks. */
const channelFields: Record<string, Check> = {
  alias: name,
  channel: id,
  type: id,
  roomId: optional(id),
  commonFlag: optional(isMark),
  icon: optional(id),
  remark: text,
};
const remoteFields: Record<string, Check> = {
  ...channelFields,
  controlType: id,
  category: optional(id),
  remoteIndexId: optional(id),
  layout: text,
};
const isNewChannel = recordOf({ alias: name, channel: id, type: id });

function create({ house }: DemoHome, masterDeviceKey: string, fields: Fields): VdeviceRecord {
  const { roomId } = findDevice(house, masterDeviceKey).record;
  const vdeviceId = newId(house);
  return { vdeviceId, id: vdeviceId, masterDeviceKey, roomId, commonFlag: 1, ...fields };
}

/** Takes over a master's whole list. A channel that was there stays the same one. */
function replaceAll({ home, body }: CloudCall): unknown {
  const masterDeviceKey = idIn(body, "masterDeviceKey");
  const { record } = findDevice(home.house, masterDeviceKey);
  const rows = listIn(body, "vdeviceList", isNewChannel).map((row) => fieldsIn(row, channelFields));
  const known = [...(record.vdeviceList ?? [])];
  record.vdeviceList = rows.map((row) => {
    const place = known.findIndex(({ channel }) => sameId(channel, row["channel"]));
    return place < 0 ? create(home, masterDeviceKey, row) : { ...known.splice(place, 1)[0], ...row };
  });
  settleOrders(home.house);
  tellOfChannels(home, "addVdevice", masterDeviceKey);
  return {};
}

function list({ home, body }: CloudCall): unknown {
  const { vdeviceList = [] } = findDevice(home.house, idIn(body, "masterDeviceKey")).record;
  return { vDeviceList: vdeviceList };
}

/** Finds a virtual device by its id alone. */
function find({ house }: DemoHome, vdeviceId: Id): VdeviceRecord {
  for (const { record } of [...house.devices.values(), ...house.gateways.values()]) {
    const found = record.vdeviceList?.find((vdevice) => sameId(vdevice.vdeviceId, vdeviceId));
    if (found) return found;
  }
  throw new Refusal(NO_SUCH_DEVICE);
}

function addRemote({ home, body }: CloudCall): unknown {
  const masterDeviceKey = idIn(body, "masterDeviceKey");
  const { record } = findDevice(home.house, masterDeviceKey);
  if (!isNewChannel(body)) throw new Refusal(BAD_REQUEST);
  const remote = create(home, masterDeviceKey, fieldsIn(body, remoteFields));
  record.vdeviceList = [...(record.vdeviceList ?? []), remote];
  settleOrders(home.house);
  tellOfChannels(home, "addVdevice", masterDeviceKey);
  return { id: remote.id };
}

/** Writes fields of several virtual devices, all or none; gives what was written to. */
function write(home: DemoHome, rows: Fields[], checks: Record<string, Check>): VdeviceRecord[] {
  const changes = rows.map((row) => ({ vdevice: find(home, row["id"]), news: fieldsIn(row, checks) }));
  for (const { vdevice, news } of changes) Object.assign(vdevice, news);
  settleOrders(home.house);
  return changes.map(({ vdevice }) => vdevice);
}

function updateRemotes({ home, body }: CloudCall): unknown {
  const written = write(home, listIn(body, "vdeviceList", recordOf({ id })), remoteFields);
  const masters = new Set(written.map(({ masterDeviceKey }) => masterDeviceKey));
  for (const master of masters) tellOfChannels(home, "updateVdevice", master);
  return {};
}

function removeRemote({ home, body }: CloudCall): unknown {
  const remote = find(home, idIn(body, "id"));
  const { record } = findDevice(home.house, remote.masterDeviceKey);
  record.vdeviceList = record.vdeviceList?.filter((other) => other !== remote);
  settleOrders(home.house);
  tellOfChannels(home, "delVdevice", remote.masterDeviceKey);
  return {};
}

function renameUnits({ home, body }: CloudCall): unknown {
  const rows = listIn(body, "vDeviceList", recordOf({ vdeviceId: id })).map((row) => ({
    ...row,
    id: row["vdeviceId"],
  }));
  const { alias, roomId, commonFlag } = channelFields;
  const masterDeviceKey = idIn(body, "masterDeviceKey");
  if (rows.some((row) => find(home, row.id).masterDeviceKey !== masterDeviceKey)) throw new Refusal(NO_SUCH_DEVICE);
  const vDeviceList = write(home, rows, { alias, roomId, commonFlag });
  home.notice("updateVdeviceName", { vDeviceList }, { masterDeviceKey });
  return {};
}

export const vdeviceRequests: CloudRequest[] = [
  { name: "MANAGE_VIRTUAL_DEVICE", method: "PUT", path: "/authsec/user/vdevice/add", handle: replaceAll },
  { name: "QUERY_VDEVICE_USE_DK", method: "PUT", path: "/authsec/user/vdevice/get", handle: list },
  { name: "ADD_VIRTUAL_INFRARED", method: "POST", path: "/authsec/user/vdevice/add2", handle: addRemote },
  { name: "UPDATE_VIRTUAL_INFRARED", method: "POST", path: "/authsec/user/vdevice/update2", handle: updateRemotes },
  { name: "DELETE_VIRTUAL_INFRARED", method: "POST", path: "/authsec/user/vdevice/delete2", handle: removeRemote },
  { name: "UPDATE_VRV_NAME", method: "PUT", path: "/authsec/user/vdevice/updatevrvname", handle: renameUnits },
];
