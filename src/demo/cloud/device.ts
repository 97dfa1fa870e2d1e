import { hasFields, isId, isOptionalBoolean, isOptionalString, optional } from "#app/base/validators";
import { isLock } from "../devices/alarms";
import type { Device } from "../devices/Device";
import { needsNetwork } from "../devices/needsNetwork";
import { updateSortOrders } from "../house/sortOrders";
import { type CloudCall, type CloudRequest, RequestRejection } from "./CloudRequest";
import { findDevice, findRoom } from "./find";
import { deleteMeter, deleteMetersReadBy, updateRailMeter } from "./meter";
import { fieldsIn, idIn, isFavoriteFlag, isNonBlankName, listIn, nameIn } from "./requestBody";
import { BAD_REQUEST, GATEWAY_FAILED, NO_SUCH_DEVICE } from "./resultCodes";
import { sendUpdateNotice } from "./sendNotices";

/** The fields that this request changes. To rename a device, the app sends its whole record, which may be stale. */
const recordFields = {
  alias: isNonBlankName,
  commonFlag: isFavoriteFlag,
  tag: isOptionalString,
  alarmConfig: isOptionalString,
  push_delay_time: isId,
};
/** Push settings, which the app reads from the top level of the device's state. */
const stateFields = {
  push_main_switch: isOptionalBoolean,
  push_defence_enable_switch: isOptionalBoolean,
  push_defence_disable_switch: isOptionalBoolean,
};

/** Fields with what an indoor station starts when the family leaves or comes home. */
const INDOOR_SCENES = ["leaveHome", "goHome", "leaveDefence", "goDefence"] as const;

function update({ home, body }: CloudCall): unknown {
  const device = findDevice(home.house, idIn(body, "deviceKey"));
  const { record, state } = device;
  // The pause isn't stored in the record, because the app would send it again with the next renaming.
  const { push_delay_time: pause, ...changes } = fieldsIn(body, recordFields);
  const switches = fieldsIn(body, stateFields);
  if (pause === undefined && Object.keys({ ...changes, ...switches }).length === 0)
    throw new RequestRejection(BAD_REQUEST);
  if (pause !== undefined) home.alarms.pause(record.deviceKey, Number(pause));
  home.notifyNewAlerts(device, () => Object.assign(record, changes));
  Object.assign(state, switches);
  updateSortOrders(home.house);
  sendUpdateNotice(home, record);
  updateRailMeter(home, device);
  return {};
}

function rename({ home, body }: CloudCall): unknown {
  const { record } = findDevice(home.house, idIn(body, "deviceKey"));
  record.alias = nameIn(body, "alias");
  sendUpdateNotice(home, record);
  return {};
}

function move({ home, body }: CloudCall): unknown {
  const device = findDevice(home.house, idIn(body, "deviceKey"));
  device.record.roomId = findRoom(home.house, idIn(body, "roomId")).roomId;
  home.sendNotice("updateDeviceRoom", device);
  updateRailMeter(home, device);
  return {};
}

/** Makes it possible to add the device again. New devices still have their complete label. */
function makeAvailable(labels: CloudCall["labels"], { record: { sn = "", deviceKey } }: Device): void {
  if (!labels.has(deviceKey)) labels.set(deviceKey, { sn, deviceKey });
}

/** Also deletes meters, which share this request with devices and are identified by their number. */
function remove({ home, body, labels }: CloudCall): unknown {
  if (body["meterNo"] !== undefined) return deleteMeter(home, idIn(body, "meterNo"));
  const { devices } = home.house;
  const deviceKey = idIn(body, "deviceKey");
  const device = devices.get(deviceKey);
  if (!device) throw new RequestRejection(NO_SUCH_DEVICE);
  devices.delete(deviceKey);
  if (needsNetwork(String(device.record.sn))) makeAvailable(labels, device);
  updateSortOrders(home.house);
  home.sendNotice("delDevice", device);
  deleteMetersReadBy(home, [deviceKey]);
  return {};
}

/** An offline gateway can only be unbound by force. Its devices are deleted with it. */
function unbind({ home, body, labels }: CloudCall): unknown {
  const { gateways, intercoms, devices } = home.house;
  const key = idIn(body, "deviceKey");
  const gateway = gateways.get(key) ?? intercoms.get(key);
  if (!gateway) throw new RequestRejection(NO_SUCH_DEVICE);
  const behind = [...devices.values()].filter(({ record }) => record.gatewayDeviceKey === key);
  if (behind.length > 0 && body["isDeleteDevices"] !== true) throw new RequestRejection(BAD_REQUEST);
  if (gateway.record.offline && body["isForced"] !== true) throw new RequestRejection(GATEWAY_FAILED);
  for (const { record } of behind) devices.delete(record.deviceKey);
  gateways.delete(key);
  intercoms.delete(key);
  makeAvailable(labels, gateway);
  updateSortOrders(home.house);
  home.sendNotice("gatewayUnbinding", gateway);
  deleteMetersReadBy(home, [key, ...behind.map(({ record }) => record.deviceKey)]);
  return {};
}

/** Sets the names of a lock's users. A header contains the key of the lock. */
function nameUsers({ home, headers, body }: CloudCall): unknown {
  const deviceKey = headers["devicekey"] ?? "";
  const lock = findDevice(home.house, deviceKey);
  if (!isLock(lock)) throw new RequestRejection(NO_SUCH_DEVICE);
  const userList = listIn(body, "userList", hasFields({ user_no: isId, user_no_alias: isOptionalString }));
  lock.state.function["user_no_list"] = userList;
  home.sendNotice("updateSmartLock", { deviceKey, userList });
  return {};
}

/** Clears the fields that the body lacks. */
function setIndoorScenes({ home, body }: CloudCall): unknown {
  const unit = home.house.intercoms.get(idIn(body, "deviceKey"));
  if (!unit) throw new RequestRejection(NO_SUCH_DEVICE);
  const changes = fieldsIn(body, Object.fromEntries(INDOOR_SCENES.map((field) => [field, optional(isId)])));
  for (const field of INDOOR_SCENES) unit.record[field] = changes[field];
  home.sendNotice("intercomSmartSceneSet", unit);
  return {};
}

export const deviceRequests: CloudRequest[] = [
  { name: "UPDATE_DEVICE", method: "PUT", path: "/authsec/user/device/update", handle: update },
  { name: "UPDATE_GATEWAY", method: "PUT", path: "/authsec/user/gateway/update", handle: rename },
  { name: "UPDATE_DEVICE_ROOM", method: "PUT", path: "/authsec/user/device/switchroom", handle: move },
  { name: "DELETE_DEVICE", method: "PUT", path: "/authsec/user/device/delete", handle: remove },
  { name: "UNBIND_GATEWAY", method: "PUT", path: "/authsec/user/device/unbinding", handle: unbind },
  { name: "SMART_LOCK_FUNCTION", method: "PUT", path: "/authsec/user/device/smartlock/update", handle: nameUsers },
  {
    name: "INTERCOM_SCENARIOSET",
    method: "PUT",
    path: "/authsec/user/intercom/smartsceneset",
    handle: setIndoorScenes,
  },
];
