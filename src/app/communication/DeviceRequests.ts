import type { Id } from "../base/records";
import type { Fail, Ok } from "./FetchByAccount";

/** One page of the alarm messages, of one device or of all. */
export function getAlarmList(_page: number, _size: number, _deviceKey: string, _ok: Ok, _fail: Fail): void {}

/** The virtual devices of a master: `vDeviceList`. */
export function queryVdeviceUseDk(_body: { masterDeviceKey: Id }, _ok: Ok, _fail: Fail): void {}
