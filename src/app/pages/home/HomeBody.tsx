import { useRef, useState } from "react";
import { isCloudLogin } from "../../base/flags";
import type { Id, RoomRecord } from "../../base/records";
import { AppData } from "../../model/AppData";
import { appText } from "../../translation/appText";
import { RetryView } from "../../widgets/frames/RetryView";
import type { HomePhase } from "../../widgets/hooks/useHomePhase";
import { useModel } from "../../widgets/hooks/useModel";
import { useTabScroll } from "../../widgets/hooks/useTabScroll";
import type { CardHost } from "../card/cardTaps";
import { WeatherView } from "../weather/WeatherView";
import { HomeContents } from "./HomeContents";
import { RoomColumn } from "./RoomColumn";

/** The first heading stands above the column. */
const HEADING = 30;

/** What lies under the bars: the weather's place, the rooms, and what is in the chosen one. */
export function HomeBody({ phase, retry, host }: { phase: HomePhase; retry(): void; host: CardHost }) {
  useModel("room");
  // A measure that changes when the phone is turned, and doesn't while the login's keyboard is still there.
  const [weather] = useState(() => (isCloudLogin() ? "calc(var(--h) / 7.5)" : 0));
  const overflowY = useTabScroll();

  const [roomId, setRoomId] = useState<Id>();
  const room = AppData.roomMap.get(String(roomId));
  // A room that was deleted elsewhere is not chosen again when its id returns.
  if (roomId !== undefined && !room) setRoomId(undefined);

  const scroll = useRef<HTMLDivElement>(null);
  const sky = useRef<HTMLDivElement>(null);
  const skyHeight = () => sky.current?.getBoundingClientRect().height ?? 0;
  const column = useRef<HTMLElement>(null);
  /** Follows the scrolling without a repaint. */
  const placeColumn = () => {
    const { scrollTop = 0, classList } = scroll.current ?? {};
    const left = skyHeight() - scrollTop;
    // The browser rounds to whole dots of the screen.
    classList?.toggle("under", left < -1);
    column.current?.style.setProperty("top", `${Math.max(left + HEADING, 0)}px`);
  };
  const choose = (chosen: RoomRecord | undefined) => {
    setRoomId(chosen?.roomId);
    // Its list begins at the top, but the weather that was scrolled away stays away.
    scroll.current?.scrollTo(0, Math.min(scroll.current.scrollTop, skyHeight()));
  };
  return (
    <div className="body">
      <div className="scroll" ref={scroll} style={{ overflowY }} onScroll={placeColumn}>
        <div ref={sky} style={{ height: weather }}>
          {weather !== 0 && <WeatherView navigator={host.navigator} />}
        </div>
        {phase === "ready" && (
          <div className="right">
            <HomeContents room={room} host={host} />
          </div>
        )}
        {phase === "failed" && <RetryView text={appText("   网络貌似不给力~\n请检查你的网络设置")} retry={retry} />}
      </div>
      {phase === "ready" && (
        <RoomColumn
          ref={(element) => {
            column.current = element;
            placeColumn();
          }}
          navigator={host.navigator}
          chosen={room}
          choose={choose}
        />
      )}
    </div>
  );
}
