import { asString } from "#app/base/asString";
import type { Fields, Id, VdeviceRecord } from "#app/base/records";
import { AppData } from "#app/model/AppData";
import {
  ADD_CLASSS_TYPE,
  ADD_COLLECTOR_METER,
  ADD_DEVICE,
  ADD_VIRTUAL_INFRARED,
  ADD_VRV_VIRTUAL_DEVICE,
  BIND_GATEWAY,
  DELETE_ALARMINFO,
  DELETE_CLASSS_TYPE,
  DELETE_COLLECTOR_METER,
  DELETE_DEVICE,
  DELETE_KEYCODE_VIRTUAL_INFRARED,
  DELETE_VIRTUAL_INFRARED,
  DELETE_VRV_VIRTUAL_DEVICE,
  GET_ALARM_LIST,
  GET_ALARM_LIST_BY_DK,
  GET_CLASSS_TYPE,
  GET_DEVICE_INFO,
  GET_DEVICE_PROMOTION,
  GET_SYETEMMESSAGE_LIST,
  GET_VIRTUAL_INFO,
  INTERCOM_SCENARIOSET,
  MANAGE_VIRTUAL_DEVICE,
  QUERY_VDEVICE_USE_DK,
  REPLACE_DEVICE,
  REPLACE_GATEWAY,
  REPLACE_HISTORY,
  SMART_LOCK_FUNCTION,
  UNBIND_GATEWAY,
  UPDATE_CLASSS_TYPE,
  UPDATE_DEVICE,
  UPDATE_DEVICE_ROOM,
  UPDATE_ELECMETER,
  UPDATE_GATEWAY,
  UPDATE_VIRTUAL_INFRARED,
  UPDATE_VRV_NAME,
} from "../rest/AppUrl";
import { asBody, endpoint, loginHeaders, standardHeaders } from "../rest/endpoint";
import type { Fail, Ok } from "../rest/Fetch";
import { listWith, type Parser, recordWith, requiredId, stringOrNumber, unparsed } from "../rest/replyParsers";
import { type AlarmMessagePage, parseAlarmMessagePage } from "./alarmMessagePage";
import { safeToRetry } from "./safeToRetry";

/** Loads information about a device before it is added. `deviceKey` is sent only if there is no `aid`. */
export const getDeviceInfo = endpoint(
  "POST",
  GET_DEVICE_INFO,
  standardHeaders,
  ({ aid, deviceKey }: { aid?: string; deviceKey?: string }) => ({ body: aid ? { aid } : { deviceKey } }),
  recordWith({ sn: stringOrNumber, deviceKey: stringOrNumber, typeName: stringOrNumber }),
);

/** Adds a gateway. `flag` is 1 if it replaces another one. */
export const bindGateway = safeToRetry(
  endpoint(
    "PUT",
    BIND_GATEWAY,
    standardHeaders,
    ({ sn, houseId, alias, flag }: { sn: string; houseId?: Id; alias: string; flag?: Id | null }) => ({
      body: { sn, houseId, alias, flag },
    }),
  ),
  ({ sn }) => sn,
);
export const unBindGateway = endpoint("PUT", UNBIND_GATEWAY);
export const updateGateway = endpoint("PUT", UPDATE_GATEWAY);

/** Adds a device. For Wi-Fi devices, the reply has `brokerInfo`: JSON with the access to their broker. */
export const addDevice = safeToRetry(
  endpoint("PUT", ADD_DEVICE, standardHeaders, asBody, recordWith({ brokerInfo: unparsed })),
  ({ deviceKey, aid, meterNo }) => deviceKey || aid || meterNo,
);
/** Changes a device. Requires its key and the changed fields. */
export const updateDevice = endpoint("PUT", UPDATE_DEVICE);
export const updateDeviceRoom = endpoint("PUT", UPDATE_DEVICE_ROOM, loginHeaders);
export const deleteDevice = endpoint("PUT", DELETE_DEVICE);
/** Replaces the whole list of a lock's users. */
export const updateSmartLockFunction = endpoint(
  "PUT",
  SMART_LOCK_FUNCTION,
  standardHeaders,
  (deviceKey: string, userList: Fields[]) => ({ headers: { deviceKey }, body: { userList } }),
);

export const addCollectorMeter = safeToRetry(endpoint("POST", ADD_COLLECTOR_METER), ({ meterAddress }) => meterAddress);
export const updateElecMeter = endpoint("PUT", UPDATE_ELECMETER);
export const deleteCollectorMeter = endpoint("POST", DELETE_COLLECTOR_METER);

/** Replaces all virtual devices of a master: those that the list lacks are deleted. */
export const manageVirtualDevice = endpoint("PUT", MANAGE_VIRTUAL_DEVICE);
/** Loads the virtual devices of a master. Callers that store them must validate the whole list. */
export const queryVdeviceUseDk = endpoint(
  "PUT",
  QUERY_VDEVICE_USE_DK,
  standardHeaders,
  (body: { masterDeviceKey: Id }) => ({ body }),
  recordWith({ vDeviceList: unparsed }),
);

/** Channel numbers aren't unique: units also differ by their outdoor unit, remotes by their type. */
const unitId = ({ masterDeviceKey, channel, outdoorAddr }: Fields) => [masterDeviceKey, channel, outdoorAddr].join();
const remoteId = ({ masterDeviceKey, channel, type }: Fields) => [masterDeviceKey, channel, type].join();
const findVdevice = (idOf: (vdevice: Fields) => Id) => (id?: Id) =>
  [...AppData.vDeviceMap.values()].find((vdevice) => idOf(vdevice) === id);

const newUnit: Parser<Partial<VdeviceRecord>> = recordWith({});
/** Adds an indoor unit of an air conditioner. The reply contains the same fields as its notice. */
export const addVrvVirtualDevice = safeToRetry(
  endpoint("PUT", ADD_VRV_VIRTUAL_DEVICE, standardHeaders, asBody, newUnit),
  unitId,
  findVdevice(unitId),
);
export const deleteVrvVirtualDevice = endpoint("PUT", DELETE_VRV_VIRTUAL_DEVICE);
export const updateVrvVirtualDeviceName = endpoint("PUT", UPDATE_VRV_NAME, loginHeaders);

export const addInfraredVirtualDevice = safeToRetry(
  endpoint("POST", ADD_VIRTUAL_INFRARED, standardHeaders, asBody, recordWith({ id: requiredId })),
  remoteId,
  findVdevice(remoteId),
  // The user may have selected another code set since the first attempt.
  ({ id }, body, done, fail) => updateInfraredVirtualDevice({ vdeviceList: [{ ...body, id }] }, done, fail),
);
export const updateInfraredVirtualDevice = endpoint("POST", UPDATE_VIRTUAL_INFRARED);
export const deleteInfraredVirtualDevice = endpoint("POST", DELETE_VIRTUAL_INFRARED);
export const deleteKeyCodeInfraredVirtualDevice = endpoint("POST", DELETE_KEYCODE_VIRTUAL_INFRARED);
/** Loads a remote. `status` is its last state as JSON, or empty, `layout` the buttons of a custom remote. */
export const getVirtualDeviceInfo = endpoint(
  "POST",
  GET_VIRTUAL_INFO,
  standardHeaders,
  (body: { virtualDeviceId: Id }) => ({ body }),
  recordWith({ status: unparsed, layout: unparsed }),
);

export const configIntercomScenario = endpoint("PUT", INTERCOM_SCENARIOSET, loginHeaders);

/** `flag` "0" starts a replacement, "1" continues the one with the id `replaceId` in the history. */
const replacement = (oldDeviceKey: string, newDeviceKey: string, flag: "0" | "1", replaceId: Id) => ({
  headers: { oldDeviceKey, newDeviceKey, flag, replaceId },
});
/** Success means that the cloud has started the replacement. Its result arrives as a notice. */
export const replaceDevice = endpoint("POST", REPLACE_DEVICE, standardHeaders, replacement);
export const replaceGateway = endpoint("POST", REPLACE_GATEWAY, standardHeaders, replacement);

const replacements = recordWith({
  list: listWith({
    id: requiredId,
    /** 0 for a gateway, 1 for a device. */
    type: stringOrNumber,
    flag: stringOrNumber,
    oldDeviceKey: asString,
    newDeviceKey: asString,
    oldDeviceName: stringOrNumber,
    newDeviceName: stringOrNumber,
  }),
});
export type ReplacementEntry = ReturnType<typeof replacements>["list"][number];

/** `flag`: "0" unfinished, "1" succeeded, "2" failed. */
export const replaceHistory = endpoint(
  "GET",
  REPLACE_HISTORY,
  standardHeaders,
  (pageNum: Id, pageSize: Id, flag: "0" | "1" | "2") => ({ headers: { flag, pageNum, pageSize } }),
  replacements,
);

const getAlarms = endpoint(
  "PUT",
  GET_ALARM_LIST,
  standardHeaders,
  (pageNum: number, pageSize: number) => ({ headers: { pageNum, pageSize }, body: {} }),
  parseAlarmMessagePage,
);

const getAlarmsOf = endpoint(
  "GET",
  GET_ALARM_LIST_BY_DK,
  standardHeaders,
  (id: string, pageNum: number, pageSize: number) => ({
    id,
    headers: { pageNum, pageSize },
  }),
  parseAlarmMessagePage,
);

/** Loads a page of the alarm messages of one device, or of all. The first page is 1. */
export function getAlarmList(
  page: number,
  size: number,
  deviceKey: string | undefined,
  ok: Ok<AlarmMessagePage>,
  fail: Fail,
): void {
  if (deviceKey) getAlarmsOf(deviceKey, page, size, ok, fail);
  else getAlarms(page, size, ok, fail);
}

/** Deletes all alarm messages of the user. */
export const deleteAlarmList = endpoint("DELETE", DELETE_ALARMINFO, loginHeaders, () => ({}));

const announcements = recordWith({
  list: listWith({ title: stringOrNumber, createTime: stringOrNumber, message: stringOrNumber }),
});
export type Announcement = ReturnType<typeof announcements>["list"][number];

/** Loads a page of the announcements. */
export const getSystemMessage = endpoint(
  "GET",
  GET_SYETEMMESSAGE_LIST,
  standardHeaders,
  (pageNum: number, pageSize: number) => ({ headers: { pageNum, pageSize } }),
  announcements,
);

const promotions = recordWith({
  promotionList: listWith({
    deviceKey: stringOrNumber,
    /** Updates of the device or its parts. Only the first is used. */
    promotionItemList: listWith({ deviceType: requiredId, versionName: asString, promotionId: requiredId }),
  }),
});
export type FirmwareUpdates = ReturnType<typeof promotions>;

/** Returns the devices for which newer firmware is available. */
export const getDevicePromotion = endpoint("POST", GET_DEVICE_PROMOTION, standardHeaders, asBody, promotions);

/** Loads the user's energy classes. */
export const getClassInfo = endpoint(
  "POST",
  GET_CLASSS_TYPE,
  standardHeaders,
  (_ignored?: Fields) => ({}),
  recordWith({ tagList: unparsed }),
);
export const addClassInfo = endpoint("POST", ADD_CLASSS_TYPE);
export const updateClassInfo = endpoint("POST", UPDATE_CLASSS_TYPE);
export const deleteClassInfo = endpoint("POST", DELETE_CLASSS_TYPE);
