import {
  type EditedRecord,
  isBound,
  isCollectorMeter,
  isElecMeter,
  isMeter,
  isNamedAsGateway,
} from "../../../catalogue/kindGroups";
import {
  deleteCollectorMeter,
  deleteDevice,
  unBindGateway,
  updateDevice,
  updateElecMeter,
  updateGateway,
} from "../../../communication/requests/DeviceRequests";
import type { Fail, Ok } from "../../../communication/rest/Fetch";

export function renameRecord(record: EditedRecord, alias: string, ok: Ok, fail: Fail): void {
  const { deviceKey, meterId, meterNo } = record;
  const { sn, gatewayDeviceKey, roomId, channel, rfType, address, aid, password } = record;
  const rest = { sn, gatewayDeviceKey, roomId, channel, rfType, address, aid, password };
  if (isNamedAsGateway(record)) updateGateway({ alias, deviceKey }, ok, fail);
  else if (isMeter(record)) updateElecMeter({ alias, deviceKey, meterId, meterNo }, ok, fail);
  else updateDevice({ alias, deviceKey, ...rest }, ok, fail);
}

export function deleteRecord(record: EditedRecord, ok: Ok, fail: Fail): void {
  const { deviceKey, meterNo, offline } = record;
  if (isBound(record)) unBindGateway({ deviceKey, isDeleteDevices: true, isForced: Boolean(offline) }, ok, fail);
  else if (isCollectorMeter(record)) deleteCollectorMeter({ meterAddress: meterNo }, ok, fail);
  else deleteDevice(isElecMeter(record) ? { meterNo } : { deviceKey }, ok, fail);
}
