import { useEffect, useState } from "react";
import { noSceneSongsText, type SceneSongEntry, sceneSongs } from "#app/automation/sceneSongs";
import { EmittertType } from "#app/base/EmittertType";
import { emit } from "#app/base/events";
import type { Fields } from "#app/base/records";
import type { PageProps } from "#app/navigation/screenRegistries";
import { appText } from "#app/translation/appText";
import { PopUpBoxModal } from "#app/widgets/dialogs/PopUpBox";
import { RefreshView } from "#app/widgets/frames/RefreshView";
import { SettingsPage } from "#app/widgets/frames/SettingsPage";
import { describeSong } from "./describeSong";
import { playSong } from "./playSong";
import { SongCell } from "./SongCell";

/** Page with the songs for scenes. */
export function SceneSongListPage({ navigator, deviceData }: PageProps & { deviceData: Fields }) {
  const [songs, setSongs] = useState<SceneSongEntry[]>();
  const [songToDelete, setSongToDelete] = useState<SceneSongEntry>();
  const read = () => sceneSongs.read(setSongs);
  useEffect(read, []);

  const play = ({ media, mediaSrc }: SceneSongEntry) => {
    emit(EmittertType.BACKGROUND_MUSIC_PLAYING, "");
    playSong(deviceData["roomId"], media, mediaSrc, () => {});
  };
  const cancelDelete = () => setSongToDelete(undefined);
  const remove = () => {
    cancelDelete();
    sceneSongs.remove(songToDelete!, setSongs);
  };
  return (
    <SettingsPage title={appText("情景模式歌单")} navigator={navigator}>
      {songs?.length === 0 && <RefreshView text={noSceneSongsText()} refresh={read} />}
      {songs?.map((entry, index) => {
        const { title, singer } = describeSong(entry.media);
        return (
          <SongCell
            key={index}
            title={title}
            chidTilte={singer}
            cellClick={() => play(entry)}
            deleClick={() => setSongToDelete(entry)}
          />
        );
      })}
      <PopUpBoxModal
        visible={songToDelete !== undefined}
        tipMessage={appText("是否删除此歌曲")}
        cancleButtonAction={cancelDelete}
        okButtonAction={remove}
      />
    </SettingsPage>
  );
}
