import { EmittertType } from "#app/base/EmittertType";
import { addListener, emit } from "#app/base/events";
import { isRecord, recordsIn } from "#app/base/parseJson";
import { toastShow } from "#app/base/toast";
import { AppData } from "#app/model/AppData";
import { fetchHostRoomList } from "#app/platform/BackgroundMusicModule";
import { appText } from "#app/translation/appText";

addListener("musicHostFault", () => toastShow(appText("背景音乐设备发生错误，请升级设备。")));

/**
 * Stores the music host of an event. A known host keeps its position and its rooms. Then requests the rooms of all
 * hosts. Each reply emits GET_BACKGROUND_MUSIC_HOSTINFO.
 */
export function getHostinfo(event: unknown): void {
  const host = isRecord(event) ? event["arg"] : undefined;
  if (!isRecord(host) || !host["deviceId"]) return;
  const known = AppData.BackgroundMusicDevList ?? [];
  const index = known.findIndex(({ deviceId }) => deviceId === host["deviceId"]);
  const rooms = known[index]?.["backgroundMusicRoomList"];
  const updated = rooms ? { ...host, backgroundMusicRoomList: rooms } : host;
  AppData.BackgroundMusicDevList = index < 0 ? [...known, host] : known.with(index, updated);
  AppData.BackgroundMusicDevList.forEach(askForRooms);
}

function askForRooms({ deviceId, deviceIp }: Record<string, string>, index: number): void {
  fetchHostRoomList(deviceId!, deviceIp!, (_, { roomList }) => {
    const hosts = AppData.BackgroundMusicDevList ?? [];
    if (!Array.isArray(roomList) || !hosts[index]) return;
    const backgroundMusicRoomList = recordsIn(roomList);
    AppData.BackgroundMusicDevList = hosts.with(index, { ...hosts[index], backgroundMusicRoomList });
    emit(EmittertType.GET_BACKGROUND_MUSIC_HOSTINFO);
  });
}
