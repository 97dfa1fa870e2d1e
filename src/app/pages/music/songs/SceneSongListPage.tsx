import { useEffect, useState } from "react";
import { noSceneSongs, type SceneSongEntry, sceneSongs } from "../../../automation/sceneSongs";
import { EmittertType } from "../../../base/EmittertType";
import { emit } from "../../../base/events";
import type { Fields } from "../../../base/records";
import type { PageProps } from "../../../navigation/registers";
import { appText } from "../../../translation/appText";
import { PopUpBoxModal } from "../../../widgets/dialogs/PopUpBox";
import { RefreshView } from "../../../widgets/frames/RefreshView";
import { SettingsPage } from "../../../widgets/frames/SettingsPage";
import { describeSong } from "./describeSong";
import { playSong } from "./playSong";
import { SongCell } from "./SongCell";

/** The songs set aside for scenes. */
export function SceneSongListPage({ navigator, deviceData }: PageProps & { deviceData: Fields }) {
  const [songs, show] = useState<SceneSongEntry[]>();
  const [doomed, setDoomed] = useState<SceneSongEntry>();
  const read = () => sceneSongs.read(show);
  useEffect(read, []);

  const play = ({ media, mediaSrc }: SceneSongEntry) => {
    emit(EmittertType.BACKGROUND_MUSIC_PLAYING, "");
    playSong(deviceData["roomId"], media, mediaSrc, () => {});
  };
  const spare = () => setDoomed(undefined);
  const remove = () => {
    spare();
    sceneSongs.remove(doomed!, show);
  };
  return (
    <SettingsPage title={appText("情景模式歌单")} navigator={navigator}>
      {songs?.length === 0 && <RefreshView text={noSceneSongs()} refresh={read} />}
      {songs?.map((entry, place) => {
        const { title, singer } = describeSong(entry.media);
        return (
          <SongCell
            key={place}
            title={title}
            chidTilte={singer}
            cellClick={() => play(entry)}
            deleClick={() => setDoomed(entry)}
          />
        );
      })}
      <PopUpBoxModal
        visible={doomed !== undefined}
        tipMessage={appText("是否删除此歌曲")}
        cancleButtonAction={spare}
        okButtonAction={remove}
      />
    </SettingsPage>
  );
}
