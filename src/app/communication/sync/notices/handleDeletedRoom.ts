import type { Fields } from "#app/base/records";
import { sameId } from "#app/base/sameId";
import { AppData } from "#app/model/AppData";
import { notifyRecordChanged } from "#app/model/recordChanges";
import { possibleMasters } from "#app/model/vdevices";

/** Deletes a room and its channels. Its devices move to the default room, its scenes are no longer in a room. */
export function handleDeletedRoom({ data }: Fields): void {
  const { roomId } = data;
  AppData.roomMap.delete(String(roomId));
  const defaultRoom = [...AppData.roomMap.values()].findLast((room) => sameId(room.status, 1));
  for (const device of AppData.deviceMap.values()) {
    if (sameId(device.roomId, roomId)) {
      device.roomId = defaultRoom && String(defaultRoom.roomId);
      notifyRecordChanged(`d:${device.deviceKey}`);
    }
  }
  for (const master of possibleMasters()) {
    master.vdeviceList = master.vdeviceList?.filter((vdevice) => !sameId(vdevice.roomId, roomId));
  }
  for (const [key, vdevice] of AppData.vDeviceMap) {
    if (!sameId(vdevice.roomId, roomId)) continue;
    AppData.vDeviceMap.delete(key);
    notifyRecordChanged(`v:${key}`);
  }
  for (const scene of AppData.sceneMap.values()) if (sameId(scene.roomId, roomId)) scene.roomId = "";
}
