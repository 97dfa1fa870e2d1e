import { useState } from "react";
import type { Fields } from "#app/base/records";
import type { PageProps } from "#app/navigation/screenRegistries";
import { appText } from "#app/translation/appText";
import { TitleView } from "#app/widgets/frames/TitleView";
import { MusicListView } from "./MusicListView";
import "./lists.css";

/** Titles of the tabs, by the name of their list. */
const TABS = {
  TopListTab: "榜单",
  CategoryTab: "歌曲",
  DissCategoryTab: "歌单",
  SingerTab: "歌手",
  AlbumTab: "专辑",
};

/** The cloud's music catalog. A tab is loaded when it is first opened, and then stays mounted. */
export function CloudMusicTabs({ navigator, deviceData }: PageProps & { deviceData: Fields }) {
  const [shown, setShown] = useState("TopListTab");
  const [opened, setOpened] = useState([shown]);
  const show = (name: string) => {
    setShown(name);
    if (!opened.includes(name)) setOpened([...opened, name]);
  };
  return (
    <div className="settings catalogue">
      <TitleView title={appText("云音乐")} navigator={navigator} isShowMenu={false} />
      <div className="subtabs" role="tablist">
        {Object.entries(TABS).map(([name, text]) => (
          <button type="button" role="tab" key={name} aria-selected={name === shown} onClick={() => show(name)}>
            {appText(text)}
          </button>
        ))}
      </div>
      <div className="sides">
        {opened.map((name) => (
          <div className="side" key={name} inert={name !== shown}>
            <MusicListView navigator={navigator} name={name} deviceData={deviceData} />
          </div>
        ))}
      </div>
    </div>
  );
}
