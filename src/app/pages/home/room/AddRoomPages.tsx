import { useState } from "react";
import { EditableWhenReady } from "#app/automation/EditableWhenReady";
import { UnconfirmedAdds } from "#app/automation/UnconfirmedAdds";
import { isCloudLogin } from "#app/base/flags";
import type { RoomRecord } from "#app/base/records";
import { sameId } from "#app/base/sameId";
import { toastShow } from "#app/base/toast";
import { deleteRoom } from "#app/communication/requests/RoomRequests";
import { InitDataAfterConnect } from "#app/communication/sync/InitDataAfterConnect";
import { AppData } from "#app/model/AppData";
import type { PageProps } from "#app/navigation/screenRegistries";
import { RoomSimplePictureNum, RoomSimplePictureSortNum } from "#app/picture/RoomSimplePicture";
import { appText, textInContext } from "#app/translation/appText";
import { Picture } from "#app/widgets/controls/Picture";
import { RoundTextButton } from "#app/widgets/controls/RoundTextButton";
import { AlertView } from "#app/widgets/dialogs/AlertView";
import { PopUpBoxModal } from "#app/widgets/dialogs/PopUpBox";
import { SettingsPage } from "#app/widgets/frames/SettingsPage";
import { useEditorPage } from "#app/widgets/hooks/useEditorPage";
import { useModelEvents } from "#app/widgets/hooks/useModel";
import { useRequest } from "#app/widgets/hooks/useRequest";
import { nameLimits } from "#app/widgets/inputs/nameLimits";
import { CommonCell_PTP } from "#app/widgets/lists/CommonCell_PTP";
import type { RoomEditorInputs } from "./openRoomEditor";
import { openRoomPictures } from "./openRoomPictures";
import { OWN_PHOTO_ID, type RoomDraft, roomImageOf, roomNameError, type SavedRoom, saveRoom } from "./roomSaving";
import "./room.css";

const draftOf = ({ roomName = "", imageId = 1, imageSource }: RoomRecord): RoomDraft =>
  typeof imageSource === "object"
    ? { roomName, imageId: OWN_PHOTO_ID, photo: imageSource }
    : { roomName, imageId: Number(imageId) };

const isSameRoom = (room: RoomRecord, sent: RoomDraft): boolean =>
  room.roomName === sent.roomName && sameId(room.imageId, sent.imageId);

/** Page to add, edit or delete a room. */
export function AddRoomPages({ navigator, isAddRoom, roomData, onAdded }: PageProps & RoomEditorInputs) {
  const [changes, setChanges] = useState<Partial<RoomDraft>>({});
  const change = (values: typeof changes) => {
    setChanges((previous) => ({ ...previous, ...values }));
    changed();
  };
  useModelEvents("room");
  const currentRoom = roomData && AppData.roomMap.get(String(roomData.roomId));
  // Fields that the user hasn't changed follow the model. A newly loaded room gets its `imageSource` a little later.
  const room = currentRoom?.imageSource ? currentRoom : roomData;
  const draft = { ...(room ? draftOf(room) : { roomName: textInContext("room", "客厅1"), imageId: 1 }), ...changes };
  const [openDialog, setOpenDialog] = useState<"name" | "delete">();
  const [tries] = useState(() => new UnconfirmedAdds<RoomRecord, RoomDraft>(() => AppData.roomMap, isSameRoom));
  const { sendRequest, ...request } = useRequest();
  const { roomName, imageId } = draft;
  const picture = roomImageOf(draft);
  const close = () => setOpenDialog(undefined);
  const closePage = () => navigator.pop();

  const save = () => {
    const error = roomNameError(roomName);
    if (error) return toastShow(error);
    sendRequest<SavedRoom>({
      title: appText(isAddRoom ? "正在添加" : "正在更新"),
      okToast: appText(isAddRoom ? "添加房间成功" : "更新房间成功"),
      send(ok, fail) {
        const existingId = () => roomData?.roomId ?? tries.outcome()?.roomId;
        const send = () => saveRoom(draft, existingId(), ok, tries.begin(draft, fail));
        // The fault that lost the reply may also delay the notice: reload the home to see whether the room was added.
        if (tries.last && existingId() === undefined) InitDataAfterConnect(send, fail);
        else send();
      },
      done({ roomId }) {
        if (roomId !== undefined) onAdded?.({ roomId, roomName });
        closePage();
      },
    });
  };
  const { changed, page } = useEditorPage({ navigator, save, request });
  const remove = (room: RoomRecord) => {
    close();
    sendRequest({
      title: appText("正在删除"),
      delay: 1000,
      okToast: appText("删除房间成功"),
      // If the room is gone, another phone has deleted it, or the reply to the last attempt was lost.
      send: (ok, fail) =>
        deleteRoom({ houseId: AppData.houseId, roomId: room.roomId }, ok, (failure) =>
          AppData.roomMap.has(String(room.roomId)) ? fail(failure) : ok(),
        ),
      done: closePage,
    });
  };
  const choosePicture = () =>
    openRoomPictures(navigator, {
      imageId: imageId === OWN_PHOTO_ID ? OWN_PHOTO_ID : (RoomSimplePictureNum[imageId] ?? RoomSimplePictureNum[1]!),
      getImageId: (index) => change({ imageId: RoomSimplePictureSortNum[index]!, photo: undefined }),
    });
  return (
    <SettingsPage title={appText(isAddRoom ? "添加房间" : "修改房间")} className="editroom" {...page}>
      <EditableWhenReady isReady={isCloudLogin()}>
        <div className="rows">
          <CommonCell_PTP
            title={appText("房间名称")}
            value={roomName}
            rightImage="common_click_right"
            clickAction={() => setOpenDialog("name")}
          />
          <CommonCell_PTP
            title={appText("房间图标")}
            rightButton={
              typeof picture === "string" ? (
                <Picture name={picture} size={30} style={{ marginRight: 4 }} />
              ) : (
                <img className="photo" src={picture.uri} alt="" />
              )
            }
            rightImage="common_click_right"
            clickAction={choosePicture}
          />
        </div>
      </EditableWhenReady>
      {roomData && !sameId(roomData.status, 1) && isCloudLogin() && (
        <RoundTextButton
          title={appText("删除房间")}
          onPress={() => setOpenDialog("delete")}
          customStyle={{ background: "var(--danger)", marginTop: 30 }}
        />
      )}
      <AlertView
        visible={openDialog === "name"}
        title={appText("设置房间名称")}
        titleOfTextinputList={[""]}
        placeholderArray={[appText("请输入房间名称")]}
        textValueArray={[roomName]}
        maxLengthArray={[nameLimits.typedRoom]}
        okButtonAction={([newName = ""]) => {
          change({ roomName: newName });
          close();
        }}
        cancleButtonAction={close}
      />
      {roomData && (
        <PopUpBoxModal
          visible={openDialog === "delete"}
          tipMessage={appText("是否删除此房间")}
          cancleButtonAction={close}
          okButtonAction={() => remove(roomData)}
        />
      )}
    </SettingsPage>
  );
}
