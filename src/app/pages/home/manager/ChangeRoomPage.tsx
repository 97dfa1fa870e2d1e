import { useState } from "react";
import type { RoomRecord } from "#app/base/records";
import { sameId } from "#app/base/sameId";
import { isMeter } from "#app/catalogue/kindGroups";
import { updateDeviceRoom, updateElecMeter } from "#app/communication/requests/DeviceRequests";
import { AppData } from "#app/model/AppData";
import type { PageProps } from "#app/navigation/screenRegistries";
import { roomIcon } from "#app/picture/RoomSimplePicture";
import { appText } from "#app/translation/appText";
import { ListPage } from "#app/widgets/frames/ListPage";
import { NoneInfoView } from "#app/widgets/frames/NoneInfoView";
import { useEditorPage } from "#app/widgets/hooks/useEditorPage";
import { useModelEvents } from "#app/widgets/hooks/useModel";
import { useRequest } from "#app/widgets/hooks/useRequest";
import { ChooserList, ROW_HEIGHT } from "#app/widgets/lists/ChooserList";
import { CommonCell_PTP } from "#app/widgets/lists/CommonCell_PTP";
import type { RoomChoiceInputs } from "./openRoomChoice";

/** Page to select the room of a device. */
export function ChangeRoomPage({
  navigator,
  isShowSave = false,
  deviceKey,
  data,
  changeRoomIdAction,
  ...opened
}: PageProps & RoomChoiceInputs) {
  const [roomId, setRoomId] = useState(opened.roomId);
  const { sendRequest, ...request } = useRequest();
  useModelEvents("room");

  const choose = (room: RoomRecord) => {
    if (isShowSave) {
      setRoomId(room.roomId);
      return;
    }
    changeRoomIdAction?.(room.roomId);
    navigator.pop();
  };
  const save = () =>
    sendRequest({
      send: (ok, fail) =>
        data && isMeter(data)
          ? updateElecMeter({ meterId: data.meterId, roomId }, ok, fail)
          : updateDeviceRoom({ deviceKey, roomId }, ok, fail),
      okToast: appText("更改房间成功"),
      done: () => navigator.pop(),
    });
  const isChanged = String(roomId) !== String(opened.roomId);
  const { page } = useEditorPage({ navigator, isChanged, save, request });
  const rooms = [...AppData.roomMap.values()];
  return (
    <ListPage title={appText("房间列表")} {...page} onAction={isShowSave ? save : undefined}>
      <ChooserList
        sections={rooms.length > 0 ? [{ key: "", data: rooms }] : []}
        row={(room) => (
          <CommonCell_PTP
            cHeight={ROW_HEIGHT}
            leftImage={roomIcon(room.imageId)}
            leftImageStyle={{ width: 24, height: 24 }}
            // Rooms with the user's own photo have no icon here. The margin aligns their names with the others.
            titleStyle={{ marginLeft: roomIcon(room.imageId) ? 20 : 44 }}
            title={room.roomName}
            isSelected={sameId(room.roomId, roomId)}
            clickAction={() => choose(room)}
          />
        )}
        none={<NoneInfoView imageSource="none_room" info={appText("没有房间")} />}
      />
    </ListPage>
  );
}
