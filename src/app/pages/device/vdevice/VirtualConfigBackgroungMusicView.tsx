import { useEffect, useState } from "react";
import { asString } from "#app/base/asString";
import { isCloudLogin } from "#app/base/flags";
import type { DeviceRecord, Fields } from "#app/base/records";
import { sameId } from "#app/base/sameId";
import { toastShow } from "#app/base/toast";
import { channelSetup } from "#app/catalogue/channelSetup";
import { AppData } from "#app/model/AppData";
import type { SettingsViewProps } from "#app/navigation/screenRegistries";
import { backgroundMusicSearchHost } from "#app/platform/BackgroundMusicModule";
import { appText, textInContext } from "#app/translation/appText";
import { RefreshView } from "#app/widgets/frames/RefreshView";
import { WaitingView } from "#app/widgets/frames/WaitingView";
import { useMusicHostUpdates } from "#app/widgets/hooks/useMusicHostUpdates";
import { openNewMusicRoom } from "./openNewVirtual";
import { useVirtualRows } from "./useVirtualRows";
import type { VirtualConfigRow } from "./VirtualConfigRow";
import { VirtualDeviceList } from "./VirtualDeviceList";
import { MUSIC_ROOM_STORAGE } from "./virtualDeviceStorage";
import "./vdevice.css";

/** Timeout for the replies of music hosts (ms). */
const SEARCH_TIMEOUT_MS = 4000;

/** Returns the data that the host has sent in the home's network, `undefined` if there is none. */
const hostOf = (deviceKey: string): Fields | undefined =>
  AppData.BackgroundMusicDevList?.find(({ deviceId }) => sameId(deviceId, deviceKey));
const roomsOf = (deviceKey: string): Fields[] => hostOf(deviceKey)?.["backgroundMusicRoomList"] ?? [];

/** Returns the host's rooms that aren't devices of the home yet. Their channel is the index in the host's list. */
function candidatesIn({ deviceKey, deviceType, roomId }: DeviceRecord, rows: VirtualConfigRow[]): VirtualConfigRow[] {
  const taken = new Set(rows.map(({ channel }) => channel));
  return roomsOf(deviceKey)
    .map((room, channel) => ({
      ...channelSetup(deviceType).make(channel),
      alias: asString(room["roomName"]),
      channel,
      roomId: roomId ? Number(roomId) : undefined,
      commonFlag: 1,
      remark: JSON.stringify({ roomId: room["roomId"] }),
    }))
    .filter(({ channel }) => !taken.has(channel));
}

/** Settings that add rooms of a music host to the home as devices. Only the host itself has the list of its rooms. */
export function VirtualConfigBackgroungMusicView(props: SettingsViewProps) {
  const { navigator, onFocusAction, functionCallBack } = props;
  const host = props.deviceData as DeviceRecord;
  const { deviceKey, deviceType, roomId, vdeviceList = [] } = host;
  const list = useVirtualRows(deviceKey, MUSIC_ROOM_STORAGE, vdeviceList, functionCallBack);
  const { rows, changed } = list;

  useMusicHostUpdates();
  const [isSearching, setSearching] = useState(!hostOf(deviceKey));
  useEffect(() => {
    if (!isSearching) return;
    backgroundMusicSearchHost();
    const timer = setTimeout(() => {
      setSearching(false);
      if (!hostOf(deviceKey)) toastShow(appText("搜索设备失败，请点击重试"));
    }, SEARCH_TIMEOUT_MS);
    return () => clearTimeout(timer);
  }, [isSearching, deviceKey]);

  const free = rows ? roomsOf(deviceKey).length - rows.length : 0;
  const add = () =>
    openNewMusicRoom(navigator, {
      selectDeviceList: rows!,
      callBack: changed,
      candidates: candidatesIn(host, rows!),
      maxNumber: roomsOf(deviceKey).length,
      roomId,
      deviceType,
    });
  return (
    <div className="channels">
      <VirtualDeviceList
        deviceKey={deviceKey}
        keeping={MUSIC_ROOM_STORAGE}
        addText={textInContext("music", "点击添加关联设备")}
        list={list}
        add={isCloudLogin() && free !== 0 ? add : undefined}
        isFull={free <= 0}
        standIn={
          !hostOf(deviceKey) &&
          (isSearching ? (
            <WaitingView text={appText("搜索中")} />
          ) : (
            <RefreshView text={appText("点击重试")} refresh={() => setSearching(true)} />
          ))
        }
        navigator={navigator}
        onFocusAction={onFocusAction}
      />
    </div>
  );
}
