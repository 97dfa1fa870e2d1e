import { useState } from "react";
import { parseRecord } from "../../base/parseJson";
import type { RoomRecord } from "../../base/records";
import { sameId } from "../../base/sameId";
import { toastShow } from "../../base/toast";
import { AppData } from "../../model/AppData";
import type { PageProps } from "../../navigation/registers";
import { appText } from "../../translation/appText";
import { AddMenu, type AddMenuEntry } from "../../widgets/dialogs/AddMenu";
import { NetworkPromptView } from "../../widgets/frames/NetworkPromptView";
import { TitleView } from "../../widgets/frames/TitleView";
import { useAppEvent } from "../../widgets/hooks/useAppEvent";
import { useModel } from "../../widgets/hooks/useModel";
import { useCardHost } from "../card/useCardHost";
import { openScan } from "../scan/openScan";
import { openSceneEditor } from "../scene/sceneTaps";
import { RoomContents } from "./RoomContents";
import "./room.css";

/** One room: its scenes and its devices. */
export function DeviceOfRoom({ navigator, route }: PageProps) {
  const { host, sheet } = useCardHost(navigator, false);
  const [list, setList] = useState<HTMLDivElement | null>(null);
  const [adds, setAdds] = useState(false);
  const [isNoRoom, setNoRoom] = useState(false);
  useModel("room");
  const opened = route.data as RoomRecord;
  const { roomId } = opened;
  // A fresh load replaces the record.
  const known = AppData.roomMap.get(String(roomId));
  const { roomName = "" } = known ?? opened;
  // Also when the notice got lost.
  if (!known && !isNoRoom) setNoRoom(true);
  useAppEvent("room", (message) => {
    const notice = parseRecord(message?.data);
    if (notice?.["cmd"] !== "delRoomNew" || !sameId(notice["data"]?.roomId, roomId)) return;
    toastShow(appText("该房间已经被删除， 请返回。"));
    setNoRoom(true);
  });

  const addDevice = () => {
    if (isNoRoom) toastShow(appText("该房间已经被删除，请返回。"));
    else openScan(navigator, { roomId, roomName });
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
        rightAddButtonAction={() => setAdds(true)}
      />
      <NetworkPromptView navigator={navigator} list={list} />
      <RoomContents ref={setList} room={known ?? opened} isNoRoom={isNoRoom} host={host} />
      {adds && <AddMenu entries={entries} close={() => setAdds(false)} />}
      {sheet}
    </div>
  );
}
