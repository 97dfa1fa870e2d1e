import { useState } from "react";
import type { RoomRecord } from "#app/base/records";
import { toNumericId } from "#app/base/toNumericId";
import { SortRoomSceneceOrDev } from "#app/communication/requests/SortRequests";
import { roomSortAction } from "#app/communication/sync/SortOrderSync";
import { AppData } from "#app/model/AppData";
import type { PageProps } from "#app/navigation/screenRegistries";
import { openRoomEditor } from "#app/pages/home/room/openRoomEditor";
import { appText } from "#app/translation/appText";
import { Picture } from "#app/widgets/controls/Picture";
import { SettingsPage } from "#app/widgets/frames/SettingsPage";
import { TitleView } from "#app/widgets/frames/TitleView";
import { useAppEvent } from "#app/widgets/hooks/useAppEvent";
import { useLeaveGuard } from "#app/widgets/hooks/useLeaveGuard";
import { useModelEvents } from "#app/widgets/hooks/useModel";
import { useRequest } from "#app/widgets/hooks/useRequest";
import { RoomRow } from "#app/widgets/lists/RoomRow";
import { SortableList } from "#app/widgets/lists/SortableList";

const currentRooms = (): RoomRecord[] => [...AppData.roomMap.values()];

/** Page to edit, add and sort rooms. */
export function RoomSortPage({ navigator }: PageProps) {
  /** The rooms in the user's order, `undefined` if they aren't being sorted. */
  const [edited, setEdited] = useState<RoomRecord[]>();
  const { sendRequest, loadingOverlay } = useRequest();
  useModelEvents("room");
  useAppEvent("room", () => setEdited((rooms) => rooms && currentRooms()));
  const guard = useLeaveGuard(edited && (() => setEdited(undefined)));

  const _saveRoomList = (rooms: RoomRecord[]) => {
    const idList = rooms.map(({ roomId }) => toNumericId(roomId));
    sendRequest({
      title: appText("正在保存"),
      delay: 1000,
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
          <SortableList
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
          </SortableList>
        </div>
        {loadingOverlay}
      </div>
    );
  }
  return (
    <SettingsPage
      title={appText("房间管理")}
      navigator={navigator}
      onAction={() => setEdited(currentRooms())}
      actionText={appText("排序")}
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
      {loadingOverlay}
    </SettingsPage>
  );
}
