import { emit } from "#app/base/events";
import type { DeviceRecord, Fields, TopicMessage } from "#app/base/records";
import { AppData } from "#app/model/AppData";
import { changeDevice } from "#app/model/changeDevice";
import { copyReceivedFields } from "#app/model/copyReceivedFields";
import { findMeter, meterKeyOf } from "#app/model/meters";
import { descriptorOf, updateAttachInfo } from "#app/model/modelLoading";
import { notifyRecordChanged } from "#app/model/recordChanges";
import {
  deleteDeviceWithObject,
  deleteMeterWithObject,
  saveDeviceWithObject,
  saveMeterWithObject,
  saveVirtualDeviceWithObject,
} from "#app/model/sqlCache";
import { changeState } from "#app/model/stateInfo";
import { fetchVdevices, refreshVdevices } from "./vdevices";

function updateKnown(device: DeviceRecord, data: Fields): void {
  const { sn, stateInfo, vdeviceList } = device;
  copyReceivedFields(device, data);
  // Restores fields that are empty in the notice: they haven't changed. Channels, for example, have separate notices.
  device.sn ||= sn;
  device.stateInfo ||= stateInfo;
  if (!device.vdeviceList?.length) device.vdeviceList = vdeviceList;
  if (data["typecode"] === "EscrowEzviz") {
    device.offline = data["offline"] ?? false;
    device.offlineState = device.offline;
    device.saysOffline = device.offline;
  }
  updateAttachInfo(device);
}

function addNew(key: string, data: Fields): void {
  const device = copyReceivedFields<DeviceRecord>({ deviceKey: key }, data);
  const { icon, code } = device;
  if (icon) device.stateInfo = JSON.stringify({ configuration: { icon, code } });
  AppData.deviceMap.set(key, device);
  emit("deviceAdd", device);
}

export function syncDevice({ cmd, data }: Fields, message: TopicMessage): void {
  const key = String(data["deviceKey"]);
  if (cmd === "addDevice" && descriptorOf(data["sn"]).lacksChannels) fetchVdevices(key);
  const known = AppData.deviceMap.get(key);
  if (known) updateKnown(known, data);
  else addNew(key, data);
  saveDeviceWithObject(AppData.deviceMap.get(key)!);
  if (data["vdeviceList"]?.length) {
    refreshVdevices(key);
    for (const vdevice of AppData.vDeviceMap.values()) {
      if (vdevice.masterDeviceKey === key) saveVirtualDeviceWithObject(vdevice);
    }
  }
  notifyRecordChanged(`d:${key}`);
  if (known) emit("deviceState", message);
}

export function handleDeletedDevice({ data }: Fields): void {
  const key = String(data["deviceKey"]);
  for (const [id, vdevice] of AppData.vDeviceMap) {
    if (vdevice.masterDeviceKey !== key) continue;
    AppData.vDeviceMap.delete(id);
    notifyRecordChanged(`v:${id}`);
  }
  AppData.deviceMap.delete(key);
  deleteDeviceWithObject({ deviceKey: key });
  notifyRecordChanged(`d:${key}`);
}

export function setLockUsers({ data }: Fields): void {
  changeDevice(String(data["deviceKey"]), (lock) =>
    changeState(lock, (state) => {
      state.function["user_no_list"] = data["userList"];
    }),
  );
}

export function syncMeter({ data }: Fields): void {
  const known = findMeter(data);
  const meter = copyReceivedFields(known ?? {}, data);
  if (known) {
    notifyRecordChanged(`m:${meterKeyOf(known)}`);
  } else {
    AppData.meterMap.set(meterKeyOf(meter), meter);
    emit("deviceAdd", meter);
  }
  saveMeterWithObject(meter);
}

export function handleDeletedMeter({ data }: Fields): void {
  const known = findMeter(data);
  if (known) {
    AppData.meterMap.delete(meterKeyOf(known));
    notifyRecordChanged(`m:${meterKeyOf(known)}`);
  }
  deleteMeterWithObject(known ?? data);
}
