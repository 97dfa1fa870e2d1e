import { sceneSongs } from "#app/automation/sceneSongs";
import type { Fields } from "#app/base/records";
import { toastShow } from "#app/base/toast";
import { appText } from "#app/translation/appText";
import { BottomSelectedModal } from "#app/widgets/dialogs/BottomSelectedModal";

interface AddToSheetProps {
  media: Fields;
  /** Source of the song, if the host reports it. */
  mediaSrc?: string;
  hiddenCurrentList?: boolean;
  /** Adds the song to the room's queue, and closes the sheet. */
  addCurrentList?(): void;
  modalHidden(): void;
}

/** Bottom sheet to add a song to the room's queue or to the songs for scenes. Render it only while it is open. */
export function AddToSheet({ media, mediaSrc, hiddenCurrentList, addCurrentList, modalHidden }: AddToSheetProps) {
  const saveMedia = () => {
    sceneSongs.add({ media, mediaSrc }, (isNew) => toastShow(appText(isNew ? "歌曲已添加" : "歌曲已存在")));
    modalHidden();
  };
  const choices = [
    ...(hiddenCurrentList ? [] : [{ title: "当前播放列表", act: () => addCurrentList?.() }]),
    { title: "情景模式", act: saveMedia },
  ];
  return (
    <BottomSelectedModal
      isShow
      title={appText("添加到")}
      dataList={choices}
      clickAction={({ act }) => act()}
      cancelAction={modalHidden}
    />
  );
}
