import type { PageFor } from "#app/navigation/PageInputs";
import type { Navigator } from "#app/navigation/stack";
import { openSceneSongs } from "#app/pages/music/songs/openSceneSongs";
import { switchToAux } from "#app/platform/BackgroundMusicModule";
import { appText, textInContext } from "#app/translation/appText";
import { Picture } from "#app/widgets/controls/Picture";
import { MenuRows } from "#app/widgets/lists/MenuRows";
import type { MusicRoomData } from "./findMusicRoom";

type Act = (navigator: Navigator, deviceData: MusicRoomData) => void;

const opens =
  (page: PageFor<{ deviceData: MusicRoomData }>, title: string = page): Act =>
  (navigator, deviceData) =>
    navigator.push({ name: appText(title), component: page, params: { deviceData } });

const plugsIn =
  (input: "0" | "1"): Act =>
  (_, { roomId }) =>
    switchToAux(roomId, input, () => {});

type Source = [title: string, picture: string, act: Act];

const LARGE: Source[] = [
  ["音乐电台", "music_radio", opens("MusicRadioCategory")],
  ["新歌速递", "music_new", opens("NewSong")],
];

const ROWS: Source[] = [
  ["云音乐", "music_cloud", opens("CloudMusicTabs", "云音乐")],
  ["语言节目", "music_story", opens("StorytellingCategory", "语言节目")],
  ["新闻资讯", "music_news", opens("NewsCategory", "新闻资讯")],
  ["本地音乐", "music_local", opens("LocalMusic", "本地音乐")],
  ["AUX1", "music_aux", plugsIn("0")],
  ["AUX2", "music_aux", plugsIn("1")],
  ["情景模式歌单", "music_scene", openSceneSongs],
];

interface MusicSourcesProps {
  navigator: Navigator;
  deviceData: MusicRoomData;
}

/** The music sources of a room. */
export const MusicSources = ({ navigator, deviceData }: MusicSourcesProps) => (
  <div className="rest">
    <h2 className="cap">{deviceData.roomName}</h2>
    <div className="twin">
      {LARGE.map(([title, picture, act]) => (
        <button type="button" key={title} onClick={() => act(navigator, deviceData)}>
          <Picture name={picture} />
          {appText(title)}
        </button>
      ))}
    </div>
    <h2 className="cap">{textInContext("music", "我的")}</h2>
    <MenuRows rows={ROWS} open={(act) => act(navigator, deviceData)} />
  </div>
);
