import { useState } from "react";
import { idNumber } from "../../base/idNumber";
import type { RoomRecord } from "../../base/records";
import { SortRoomSceneceOrDev } from "../../communication/requests/SortRequests";
import { roomSortAction } from "../../communication/sync/SortOrderSync";
import { AppData } from "../../model/AppData";
import type { PageProps } from "../../navigation/registers";
import { appText } from "../../translation/appText";
import { Picture } from "../../widgets/controls/Picture";
import { SettingsPage } from "../../widgets/frames/SettingsPage";
import { TitleView } from "../../widgets/frames/TitleView";
import { useAppEvent } from "../../widgets/hooks/useAppEvent";
import { useLeaveGuard } from "../../widgets/hooks/useLeaveGuard";
import { useModel } from "../../widgets/hooks/useModel";
import { useRequest } from "../../widgets/hooks/useRequest";
import { DragOrder } from "../../widgets/lists/DragOrder";
import { RoomRow } from "../../widgets/lists/RoomRow";
import { openRoomEditor } from "../room/openRoomEditor";

const currentRooms = (): RoomRecord[] => [...AppData.roomMap.values()];

/** The rooms of the house: to edit, to add to, and to bring into order. */
export function RoomSortPage({ navigator }: PageProps) {
  /** The rooms as the user arranges them; absent outside sort mode. */
  const [edited, setEdited] = useState<RoomRecord[]>();
  const { ask, cover } = useRequest();
  useModel("room");
  useAppEvent("room", () => setEdited((rooms) => rooms && currentRooms()));
  const guard = useLeaveGuard(edited && (() => setEdited(undefined)));

  const _saveRoomList = (rooms: RoomRecord[]) => {
    const idList = rooms.map(({ roomId }) => idNumber(roomId));
    ask({
      title: appText("正在保存"),
      wait: 1000,
      send: (ok, fail) => SortRoomSceneceOrDev({ type: 2, idList }, () => roomSortAction(ok), fail),
      okToast: appText("保存成功"),
      done: () => setEdited(undefined),
    });
  };

  if (edited) {
    return (
      <div className="settings">
        <TitleView
          title={appText("排序")}
          navigator={navigator}
          isWordLeftBtn
          isShowRightBtn
          rightWord={appText("完成")}
          rightAddButtonAction={() => _saveRoomList(edited)}
          {...guard}
        />
        <div className="rest roomlist">
          <DragOrder
            items={edited}
            keyOf={({ roomId }) => String(roomId)}
            nameOf={({ roomName }) => roomName ?? ""}
            change={setEdited}
          >
            {(room) => (
              <div className="r">
                <RoomRow room={room}>
                  <Picture name="common_drag" className="go grip" />
                </RoomRow>
              </div>
            )}
          </DragOrder>
        </div>
        {cover}
      </div>
    );
  }
  return (
    <SettingsPage
      title={appText("房间管理")}
      navigator={navigator}
      act={() => setEdited(currentRooms())}
      word={appText("排序")}
      className="roomlist"
    >
      {currentRooms().map((room) => (
        <button type="button" className="r" key={room.roomId} onClick={() => openRoomEditor(navigator, room)}>
          <RoomRow room={room}>
            <Picture name="common_click_right" className="go" />
          </RoomRow>
        </button>
      ))}
      <button type="button" className="r add" onClick={() => openRoomEditor(navigator)}>
        <Picture name="common_add_round" />
        {appText("点击添加房间")}
      </button>
      {cover}
    </SettingsPage>
  );
}
