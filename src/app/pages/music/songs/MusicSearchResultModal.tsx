import { useState } from "react";
import type { Fields } from "#app/base/records";
import { appText } from "#app/translation/appText";
import { PageNote } from "#app/widgets/controls/PageNote";
import { useLeaveGuard } from "#app/widgets/hooks/useLeaveGuard";
import { isTextFieldFocused } from "#app/widgets/inputs/isTextFieldFocused";
import { SectionHead } from "#app/widgets/lists/SectionHead";
import { describeSong } from "./describeSong";
import { PLAYABLE, playSong } from "./playSong";
import { SongCell } from "./SongCell";
import "./search.css";

export interface FoundSongs {
  key: number;
  sectionName: string;
  isShow: "open" | "close";
  data: Fields[];
}

interface MusicSearchResultModalProps {
  /** A new list resets which sections are expanded. */
  sectionsArr: FoundSongs[];
  deviceData: Fields;
  modalHidden(): void;
}

/** The results of a search. They are below the title bar, in which the user can search again. */
export function MusicSearchResultModal({ sectionsArr, deviceData, modalHidden }: MusicSearchResultModalProps) {
  useLeaveGuard(modalHidden);
  const [shown, show] = useState({ given: sectionsArr, sections: sectionsArr });
  if (shown.given !== sectionsArr) show({ given: sectionsArr, sections: sectionsArr });

  const toggle = (key: number) => {
    const toggleSection = (section: FoundSongs): FoundSongs =>
      section.key === key ? { ...section, isShow: section.isShow === "open" ? "close" : "open" } : section;
    show({ ...shown, sections: shown.sections.map(toggleSection) });
  };
  const { roomId } = deviceData;
  const songsOf = ({ data }: FoundSongs) => (roomId ? data.filter(({ mediaSrc }) => PLAYABLE.includes(mediaSrc)) : []);
  return (
    <div className="foundsongs">
      <div className="ground" aria-hidden onClick={modalHidden} />
      <div className="list" role="dialog">
        {sectionsArr.every((section) => songsOf(section).length === 0) && (
          <PageNote text={appText("没有找到相关的歌曲，换个词试试")} />
        )}
        {shown.sections.map((section) => (
          <section key={section.key}>
            <SectionHead
              name={appText(section.sectionName)}
              isOpen={section.isShow === "open"}
              toggle={() => toggle(section.key)}
            />
            {(section.isShow === "open" ? songsOf(section) : []).map((song, index) => {
              const { title, singer } = describeSong(song);
              return (
                <SongCell
                  key={index}
                  title={title}
                  chidTilte={song["mediaSrc"] === "cloudMusic" ? singer : undefined}
                  cellClick={() =>
                    playSong(roomId, song, song["mediaSrc"], (ok) => ok && !isTextFieldFocused() && modalHidden())
                  }
                />
              );
            })}
          </section>
        ))}
      </div>
    </div>
  );
}
