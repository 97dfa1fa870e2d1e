import { emit } from "#app/base/events";
import type { DeviceRecord, Fields, VdeviceRecord } from "#app/base/records";
import { sameId } from "#app/base/sameId";
import { isOptionalListOf, isValidVdevice } from "#app/base/validators";
import { AppData } from "#app/model/AppData";
import { notifyRecordChanged } from "#app/model/recordChanges";
import { deleteVirtualDeviceWithObject, saveVirtualDeviceWithObject } from "#app/model/sqlCache";
import { rebuildVdeviceMap } from "#app/model/vdevices";
import { queryVdeviceUseDk } from "../../requests/DeviceRequests";
import { upsert } from "../merge";

/** Returns the device or gateway with this key, if its kind has channels. */
function findMasterByKey(key: unknown): DeviceRecord | undefined {
  const candidates = [AppData.deviceMap.get(String(key)), AppData.gatewayMap.get(String(key))];
  return candidates.find((record) => record?.attachInfo?.hasVdevice);
}

/** Updates the channels after a master's list has changed. The event adds their descriptors before they render. */
export function refreshVdevices(masterKey: unknown): void {
  rebuildVdeviceMap();
  emit("vdeviceChange");
  for (const kind of ["d", "g"]) notifyRecordChanged(`${kind}:${masterKey}`);
  for (const vdevice of AppData.vDeviceMap.values()) {
    if (vdevice.masterDeviceKey === String(masterKey)) notifyRecordChanged(`v:${vdevice.vdeviceId}`);
  }
}

/** Replaces the list of a master's channels. */
export function replaceVdevices({ data }: Fields): void {
  const { masterDeviceKey } = data;
  const master = findMasterByKey(masterDeviceKey);
  if (master) {
    const list: VdeviceRecord[] = data["vdeviceList"] ?? [];
    master.vdeviceList = list;
    deleteVirtualDeviceWithObject({ masterDeviceKey });
    for (const vdevice of list) saveVirtualDeviceWithObject({ ...vdevice, masterDeviceKey });
  }
  refreshVdevices(masterDeviceKey);
}

/** Loads the channels of a new master from the cloud. */
export function fetchVdevices(masterDeviceKey: string): void {
  queryVdeviceUseDk(
    { masterDeviceKey },
    ({ vDeviceList: vdeviceList }) => {
      if (vdeviceList && isOptionalListOf(isValidVdevice)(vdeviceList))
        replaceVdevices({ data: { masterDeviceKey, vdeviceList } });
    },
    () => {},
  );
}

export function addVRVdevice({ data }: Fields): void {
  const master = AppData.deviceMap.get(String(data["masterDeviceKey"]));
  if (master) master.vdeviceList = upsert(master.vdeviceList ?? [], data as VdeviceRecord, "vdeviceId");
  saveVirtualDeviceWithObject(data as VdeviceRecord);
  refreshVdevices(data["masterDeviceKey"]);
}

export function delVRVdevice({ data }: Fields): void {
  const { masterDeviceKey, vdeviceId } = data;
  const master = AppData.deviceMap.get(String(masterDeviceKey));
  if (master) master.vdeviceList = master.vdeviceList?.filter((vdevice) => !sameId(vdevice.vdeviceId, vdeviceId));
  deleteVirtualDeviceWithObject({ vdeviceId });
  refreshVdevices(masterDeviceKey);
}

/** Changes names, rooms and favorite flags of several channels of one master. */
export function updateVdeviceName({ masterDeviceKey, data }: Fields): void {
  const list = AppData.deviceMap.get(String(masterDeviceKey))?.vdeviceList ?? [];
  for (const { vdeviceId, alias, roomId, commonFlag } of data["vDeviceList"] ?? []) {
    const vdevice = list.find((other) => sameId(other.vdeviceId, vdeviceId));
    if (vdevice) {
      vdevice.alias = alias ?? vdevice.alias;
      vdevice.roomId = String(roomId ?? vdevice.roomId ?? "");
      vdevice.commonFlag = commonFlag ?? vdevice.commonFlag;
    }
    saveVirtualDeviceWithObject({ vdeviceId, alias, roomId, commonFlag, masterDeviceKey });
  }
  refreshVdevices(masterDeviceKey);
}
