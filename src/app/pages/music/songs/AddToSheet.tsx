import { sceneSongs } from "#app/automation/sceneSongs";
import type { Fields } from "#app/base/records";
import { toastShow } from "#app/base/toast";
import { appText } from "#app/translation/appText";
import { BottomSelectedModal } from "#app/widgets/dialogs/BottomSelectedModal";

interface AddToSheetProps {
  media: Fields;
  /** Where the host finds it, as far as it says so. */
  mediaSrc?: string;
  hiddenCurrentList?: boolean;
  /** Adds the song to what the room plays, and closes the sheet. */
  addCurrentList?(): void;
  modalHidden(): void;
}

/** Asks where a song goes: to what the room plays, or to the songs for scenes. It is drawn only while it asks. */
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
