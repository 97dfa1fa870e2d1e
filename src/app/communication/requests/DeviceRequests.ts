import type { Fields, Id, VdeviceRecord } from "#app/base/records";
import { textOf } from "#app/base/textOf";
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
import { endpoint, loginOnly, standard, whole } from "../rest/endpoint";
import type { Fail, Ok } from "../rest/Fetch";
import { asSent, listIn, ownId, plain, type Reading, recordIn } from "../rest/reading";
import { addOnce } from "./addOnce";
import { type AlarmPage, alarmPage } from "./alarmPage";

/** What is known of a device before it is added; an `aid` says enough. */
export const getDeviceInfo = endpoint(
  "POST",
  GET_DEVICE_INFO,
  standard,
  ({ aid, deviceKey }: { aid?: string; deviceKey?: string }) => ({ body: aid ? { aid } : { deviceKey } }),
  recordIn({ sn: plain, deviceKey: plain, typeName: plain }),
);

/** `flag` 1: it takes the place of another one. */
export const bindGateway = addOnce(
  endpoint(
    "PUT",
    BIND_GATEWAY,
    standard,
    ({ sn, houseId, alias, flag }: { sn: string; houseId?: Id; alias: string; flag?: Id | null }) => ({
      body: { sn, houseId, alias, flag },
    }),
  ),
  ({ sn }) => sn,
);
export const unBindGateway = endpoint("PUT", UNBIND_GATEWAY);
export const updateGateway = endpoint("PUT", UPDATE_GATEWAY);

/** `brokerInfo`, of Wi-Fi devices, is the JSON text of how they reach their broker. */
export const addDevice = addOnce(
  endpoint("PUT", ADD_DEVICE, standard, whole, recordIn({ brokerInfo: asSent })),
  ({ deviceKey, aid, meterNo }) => deviceKey || aid || meterNo,
);
/** Takes the device's key and the fields that change. */
export const updateDevice = endpoint("PUT", UPDATE_DEVICE);
export const updateDeviceRoom = endpoint("PUT", UPDATE_DEVICE_ROOM, loginOnly);
export const deleteDevice = endpoint("PUT", DELETE_DEVICE);
/** Replaces the whole list of a lock's users. */
export const updateSmartLockFunction = endpoint(
  "PUT",
  SMART_LOCK_FUNCTION,
  standard,
  (deviceKey: string, userList: Fields[]) => ({ headers: { deviceKey }, body: { userList } }),
);

export const addCollectorMeter = addOnce(endpoint("POST", ADD_COLLECTOR_METER), ({ meterAddress }) => meterAddress);
export const updateElecMeter = endpoint("PUT", UPDATE_ELECMETER);
export const deleteCollectorMeter = endpoint("POST", DELETE_COLLECTOR_METER);

/** Replaces all virtual devices of a master: what the list lacks is deleted. */
export const manageVirtualDevice = endpoint("PUT", MANAGE_VIRTUAL_DEVICE);
/** The virtual devices of a master. Whoever files them checks the list as a whole. */
export const queryVdeviceUseDk = endpoint(
  "PUT",
  QUERY_VDEVICE_USE_DK,
  standard,
  (body: { masterDeviceKey: Id }) => ({ body }),
  recordIn({ vDeviceList: asSent }),
);

/** Channels may have the same number: units differ by their outdoor unit, remotes by their kind. */
const unitId = ({ masterDeviceKey, channel, outdoorAddr }: Fields) => [masterDeviceKey, channel, outdoorAddr].join();
const remoteId = ({ masterDeviceKey, channel, type }: Fields) => [masterDeviceKey, channel, type].join();
const findVdevice = (idOf: (vdevice: Fields) => Id) => (id?: Id) =>
  [...AppData.vDeviceMap.values()].find((vdevice) => idOf(vdevice) === id);

const newUnit: Reading<Partial<VdeviceRecord>> = recordIn({});
/** Gives the new indoor unit as the notice of it does. */
export const addVrvVirtualDevice = addOnce(
  endpoint("PUT", ADD_VRV_VIRTUAL_DEVICE, standard, whole, newUnit),
  unitId,
  findVdevice(unitId),
);
export const deleteVrvVirtualDevice = endpoint("PUT", DELETE_VRV_VIRTUAL_DEVICE);
export const updateVrvVirtualDeviceName = endpoint("PUT", UPDATE_VRV_NAME, loginOnly);

export const addInfraredVirtualDevice = addOnce(
  endpoint("POST", ADD_VIRTUAL_INFRARED, standard, whole, recordIn({ id: ownId })),
  remoteId,
  findVdevice(remoteId),
  // Perhaps other codes have been tried meanwhile, and fit better.
  ({ id }, body, done, fail) => updateInfraredVirtualDevice({ vdeviceList: [{ ...body, id }] }, done, fail),
);
export const updateInfraredVirtualDevice = endpoint("POST", UPDATE_VIRTUAL_INFRARED);
export const deleteInfraredVirtualDevice = endpoint("POST", DELETE_VIRTUAL_INFRARED);
export const deleteKeyCodeInfraredVirtualDevice = endpoint("POST", DELETE_KEYCODE_VIRTUAL_INFRARED);
/** What the cloud holds of a remote; `status` is the JSON text of its last state, or empty. */
export const getVirtualDeviceInfo = endpoint(
  "POST",
  GET_VIRTUAL_INFO,
  standard,
  (body: { virtualDeviceId: Id }) => ({ body }),
  recordIn({ status: asSent }),
);

export const configIntercomScenario = endpoint("PUT", INTERCOM_SCENARIOSET, loginOnly);

/** `flag` "0" begins a replacement; "1" goes on with the one that the history calls `replaceId`. */
const replacement = (oldDeviceKey: string, newDeviceKey: string, flag: "0" | "1", replaceId: Id) => ({
  headers: { oldDeviceKey, newDeviceKey, flag, replaceId },
});
/** Success means that the cloud has begun; how it ends comes as a notice. */
export const replaceDevice = endpoint("POST", REPLACE_DEVICE, standard, replacement);
export const replaceGateway = endpoint("POST", REPLACE_GATEWAY, standard, replacement);

const replacements = recordIn({
  list: listIn({
    id: ownId,
    /** 0: of a gateway, 1: of a device. */
    type: plain,
    flag: plain,
    oldDeviceKey: textOf,
    newDeviceKey: textOf,
    oldDeviceName: plain,
    newDeviceName: plain,
  }),
});
export type ReplacementEntry = ReturnType<typeof replacements>["list"][number];

/** `flag`: "0" unfinished, "1" succeeded, "2" failed. */
export const replaceHistory = endpoint(
  "GET",
  REPLACE_HISTORY,
  standard,
  (pageNum: Id, pageSize: Id, flag: "0" | "1" | "2") => ({ headers: { flag, pageNum, pageSize } }),
  replacements,
);

const getAlarms = endpoint(
  "PUT",
  GET_ALARM_LIST,
  standard,
  (pageNum: number, pageSize: number) => ({ headers: { pageNum, pageSize }, body: {} }),
  alarmPage,
);

const getAlarmsOf = endpoint(
  "GET",
  GET_ALARM_LIST_BY_DK,
  standard,
  (id: string, pageNum: number, pageSize: number) => ({
    id,
    headers: { pageNum, pageSize },
  }),
  alarmPage,
);

/** One page of the alarm messages, of one device or of all. Pages count from 1. */
export function getAlarmList(
  page: number,
  size: number,
  deviceKey: string | undefined,
  ok: Ok<AlarmPage>,
  fail: Fail,
): void {
  if (deviceKey) getAlarmsOf(deviceKey, page, size, ok, fail);
  else getAlarms(page, size, ok, fail);
}

/** Deletes all alarm messages of the user. */
export const deleteAlarmList = endpoint("DELETE", DELETE_ALARMINFO, loginOnly, () => ({}));

const announcements = recordIn({ list: listIn({ title: plain, createTime: plain, message: plain }) });
export type Announcement = ReturnType<typeof announcements>["list"][number];

/** One page of the announcements. */
export const getSystemMessage = endpoint(
  "GET",
  GET_SYETEMMESSAGE_LIST,
  standard,
  (pageNum: number, pageSize: number) => ({ headers: { pageNum, pageSize } }),
  announcements,
);

const promotions = recordIn({
  promotionList: listIn({
    deviceKey: plain,
    /** For the device or a part of it; the first counts. */
    promotionItemList: listIn({ deviceType: ownId, versionName: textOf, promotionId: ownId }),
  }),
});
export type Promotions = ReturnType<typeof promotions>;

/** Which of the devices have newer firmware. */
export const getDevicePromotion = endpoint("POST", GET_DEVICE_PROMOTION, standard, whole, promotions);

/** The user's energy classes. */
export const getClassInfo = endpoint(
  "POST",
  GET_CLASSS_TYPE,
  standard,
  (_ignored?: Fields) => ({}),
  recordIn({ tagList: asSent }),
);
export const addClassInfo = endpoint("POST", ADD_CLASSS_TYPE);
export const updateClassInfo = endpoint("POST", UPDATE_CLASSS_TYPE);
export const deleteClassInfo = endpoint("POST", DELETE_CLASSS_TYPE);
