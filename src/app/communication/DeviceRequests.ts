import type { Id } from "../base/records";
import { GET_ALARM_LIST, GET_ALARM_LIST_BY_DK, GET_VIRTUAL_INFO, QUERY_VDEVICE_USE_DK } from "./AppUrl";
import { endpoint, standard } from "./endpoint";
import type { Fail, Ok } from "./Fetch";

const getAlarms = endpoint("PUT", GET_ALARM_LIST, standard, (pageNum: number, pageSize: number) => ({
  headers: { pageNum, pageSize },
  body: {},
}));

const getAlarmsOf = endpoint(
  "GET",
  GET_ALARM_LIST_BY_DK,
  standard,
  (id: string, pageNum: number, pageSize: number) => ({
    id,
    headers: { pageNum, pageSize },
  }),
);

/** One page of the alarm messages, of one device or of all: `alarmInfoList`. Pages count from 1. */
export function getAlarmList(page: number, size: number, deviceKey: string | undefined, ok: Ok, fail: Fail): void {
  if (deviceKey) getAlarmsOf(deviceKey, page, size, ok, fail);
  else getAlarms(page, size, ok, fail);
}

/** The virtual devices of a master: `vDeviceList`. */
export const queryVdeviceUseDk = endpoint("PUT", QUERY_VDEVICE_USE_DK, standard, (body: { masterDeviceKey: Id }) => ({
  body,
}));

/** What the cloud holds of a remote; `status` is the JSON text of its last state, or empty. */
export const getVirtualDeviceInfo = endpoint("POST", GET_VIRTUAL_INFO, standard, (body: { virtualDeviceId: Id }) => ({
  body,
}));
