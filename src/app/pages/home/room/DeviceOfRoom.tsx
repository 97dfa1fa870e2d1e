import { useState } from "react";
import { parseRecord } from "#app/base/parseJson";
import type { RoomRecord } from "#app/base/records";
import { sameId } from "#app/base/sameId";
import { toastShow } from "#app/base/toast";
import { AppData } from "#app/model/AppData";
import type { PageProps } from "#app/navigation/screenRegistries";
import { openAddDevice } from "#app/pages/adding/form/openAddDevice";
import { openSceneEditor } from "#app/pages/editors/scene/sceneTaps";
import { useCardHost } from "#app/pages/home/card/useCardHost";
import { appText } from "#app/translation/appText";
import { AddMenu, type AddMenuEntry } from "#app/widgets/dialogs/AddMenu";
import { NetworkPromptView } from "#app/widgets/frames/NetworkPromptView";
import { TitleView } from "#app/widgets/frames/TitleView";
import { useAppEvent } from "#app/widgets/hooks/useAppEvent";
import { useModelEvents } from "#app/widgets/hooks/useModel";
import { RoomContents } from "./RoomContents";
import "./room.css";

/** Page of a room: its scenes and its devices. */
export function DeviceOfRoom({ navigator, route }: PageProps) {
  const { host, sheet } = useCardHost(navigator, false);
  const [listElement, setListElement] = useState<HTMLDivElement | null>(null);
  const [isMenuOpen, setMenuOpen] = useState(false);
  const [isDeleted, setDeleted] = useState(false);
  useModelEvents("room");
  const opened = route.data as RoomRecord;
  const { roomId } = opened;
  // A load replaces the record object.
  const currentRoom = AppData.roomMap.get(String(roomId));
  const { roomName = "" } = currentRoom ?? opened;
  // The notice about the deletion may have been lost.
  if (!currentRoom && !isDeleted) setDeleted(true);
  useAppEvent("room", (message) => {
    const notice = parseRecord(message?.data);
    if (notice?.["cmd"] !== "delRoomNew" || !sameId(notice["data"]?.roomId, roomId)) return;
    toastShow(appText("该房间已经被删除， 请返回。"));
    setDeleted(true);
  });

  const addDevice = () => {
    if (isDeleted) toastShow(appText("该房间已经被删除，请返回。"));
    else openAddDevice(navigator, { roomId, roomName });
  };
  const entries: AddMenuEntry[] = [
    { title: "添加情景", picture: "common_use", choose: () => openSceneEditor(navigator) },
    { title: "添加设备", picture: "common_device", choose: addDevice },
  ];
  return (
    <div className="settings oneroom">
      <TitleView
        title={roomName}
        navigator={navigator}
        isShowMenu={false}
        isShowRightBtn
        isWordRightBtn={false}
        RightImagePadding={23}
        rightAddButtonAction={() => setMenuOpen(true)}
      />
      <NetworkPromptView navigator={navigator} list={listElement} />
      <RoomContents ref={setListElement} room={currentRoom ?? opened} isNoRoom={isDeleted} host={host} />
      {isMenuOpen && <AddMenu entries={entries} close={() => setMenuOpen(false)} />}
      {sheet}
    </div>
  );
}
