import { useState } from "react";
import type { DeviceRecord, Id } from "#app/base/records";
import { sameId } from "#app/base/sameId";
import { splitIntoPages } from "#app/catalogue/panels/fourInch";
import { gatewayScreenIconSelectFouInch } from "#app/catalogue/panels/panelIcons";
import {
  type TerminalKey,
  type TerminalScreen,
  terminalKeys,
  terminalScreens,
} from "#app/catalogue/panels/terminalPanel";
import { Picture } from "#app/widgets/controls/Picture";
import { Pager } from "#app/widgets/frames/Pager";
import { KeyTile, type KeyTouch } from "./KeyTile";
import { PanelFace } from "./PanelCarousel";
import "./LcdFace.css";
import "./FourInchFace.css";

/** CSS classes for the sizes of the buttons, by their number. Buttons fill the left column first. */
const BUTTON_SIZES = [
  [],
  ["whole"],
  ["tall", "tall"],
  ["half", "half", "tall"],
  ["half", "half", "half", "half"],
  ["beside", "beside", "beside", "half", "half"],
  ["beside", "beside", "beside", "beside", "beside", "beside"],
];

interface ScreenNameFourInchViewProps {
  screens: readonly TerminalScreen[];
  screenId: Id;
  choose(screenId: Id): void;
}

const ScreenNameFourInchView = ({ screens, screenId, choose }: ScreenNameFourInchViewProps) => (
  <div className="screens">
    {screens.map(({ screen_id, screen_name, screen_icon_id }) => {
      const isCurrent = sameId(screen_id, screenId);
      return (
        <button
          type="button"
          key={screen_id}
          className={isCurrent ? "sel" : ""}
          aria-pressed={isCurrent}
          onClick={() => choose(screen_id)}
        >
          <Picture
            name={gatewayScreenIconSelectFouInch[Number(screen_icon_id)] ?? gatewayScreenIconSelectFouInch[0]!}
            look="currentColor"
          />
          <span className="one">{screen_name}</span>
        </button>
      );
    })}
  </div>
);

interface FourInchPlateProps {
  panel: DeviceRecord;
  /** The screen whose buttons are shown. */
  screenId: Id;
  choose(screenId: Id): void;
  touch(key: TerminalKey): KeyTouch;
}

/** A four-inch panel: the buttons of one screen, above the tabs of all screens. */
export function FourInchFace({ panel, screenId, choose, touch }: FourInchPlateProps) {
  const [shownPage, setShownPage] = useState({ screenId, at: 0 });
  const screens = terminalScreens(panel);
  const current = screens.find(({ screen_id }) => sameId(screen_id, screenId));
  const showPage = (at: number) => setShownPage({ screenId, at });
  const change = (next: Id) => {
    setShownPage({ screenId: next, at: 0 });
    choose(next);
  };
  return (
    <PanelFace layoutClass="lcd four">
      <Pager at={sameId(shownPage.screenId, screenId) ? shownPage.at : 0} onTurn={showPage}>
        {splitIntoPages(current ? terminalKeys(current) : []).map((keys, page) => (
          <div className="glass" key={page}>
            {keys.map((key, index) => (
              <KeyTile
                key={key.button_id}
                button={key}
                sizeClass={BUTTON_SIZES[keys.length]![index]!}
                {...touch(key)}
              />
            ))}
          </div>
        ))}
      </Pager>
      {screens.length > 0 && <ScreenNameFourInchView screens={screens} screenId={screenId} choose={change} />}
    </PanelFace>
  );
}
