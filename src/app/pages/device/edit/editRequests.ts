import {
  type EditedRecord,
  isBoundToHouse,
  isCollectorMeter,
  isElecMeter,
  isMeter,
  isRenamedByGatewayRequest,
} from "#app/catalogue/kindGroups";
import { albumKey } from "#app/communication/cameras/Camera";
import {
  deleteCollectorMeter,
  deleteDevice,
  unBindGateway,
  updateDevice,
  updateElecMeter,
  updateGateway,
} from "#app/communication/requests/DeviceRequests";
import type { Fail, Ok } from "#app/communication/rest/Fetch";
import { clearAlbum } from "#app/platform/cameraAlbum";

export function renameRecord(record: EditedRecord, alias: string, ok: Ok, fail: Fail): void {
  const { deviceKey, meterId, meterNo } = record;
  const { sn, gatewayDeviceKey, roomId, channel, rfType, address, aid, password } = record;
  const rest = { sn, gatewayDeviceKey, roomId, channel, rfType, address, aid, password };
  if (isRenamedByGatewayRequest(record)) updateGateway({ alias, deviceKey }, ok, fail);
  else if (isMeter(record)) updateElecMeter({ alias, deviceKey, meterId, meterNo }, ok, fail);
  else updateDevice({ alias, deviceKey, ...rest }, ok, fail);
}

/** Also deletes the captures of a camera. */
const deleteWithShots = (deviceKey: string | undefined, ok: Ok, fail: Fail) =>
  deleteDevice(
    { deviceKey },
    (reply) => {
      clearAlbum(albumKey({ deviceKey })).catch(() => {});
      ok(reply);
    },
    fail,
  );

export function deleteRecord(record: EditedRecord, ok: Ok, fail: Fail): void {
  const { deviceKey, meterNo, offline } = record;
  if (isBoundToHouse(record)) unBindGateway({ deviceKey, isDeleteDevices: true, isForced: Boolean(offline) }, ok, fail);
  else if (isCollectorMeter(record)) deleteCollectorMeter({ meterAddress: meterNo }, ok, fail);
  else if (isElecMeter(record)) deleteDevice({ meterNo }, ok, fail);
  else deleteWithShots(deviceKey, ok, fail);
}
