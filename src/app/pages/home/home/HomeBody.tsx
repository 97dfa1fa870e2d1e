import { useLayoutEffect, useRef, useState } from "react";
import { isCloudLogin } from "#app/base/flags";
import type { Id, RoomRecord } from "#app/base/records";
import { AppData } from "#app/model/AppData";
import type { CardHost } from "#app/pages/home/card/cardTaps";
import { WeatherView } from "#app/pages/home/weather/WeatherView";
import { windowSize } from "#app/platform/phone";
import { appText } from "#app/translation/appText";
import { RetryView } from "#app/widgets/frames/RetryView";
import type { HomePhase } from "#app/widgets/hooks/useHomeLoadState";
import { useModelEvents } from "#app/widgets/hooks/useModel";
import { useTabScroll } from "#app/widgets/hooks/useTabScroll";
import { HomeContents } from "./HomeContents";
import { RoomColumn } from "./RoomColumn";

/** The first heading stands above the column. */
const HEADING = 30;

/** A measure that changes when the phone is turned; held sideways it is low, and the weather needs its lines. */
const SKY = "max(var(--h) / 7.5, var(--w) / 5)";

/** How much of the list's top the network banner covers. */
const coveredOf = (list: HTMLElement): number => Number.parseFloat(getComputedStyle(list).scrollPaddingTop) || 0;

/** What stays free above the first heading, or the speech ball would lie on a card; the stylesheet has the same. */
const freePlace = (): number => windowSize().width / 6 - HEADING + 5;

/** What lies under the bars: the weather's place, the rooms, and what is in the chosen one. */
export function HomeBody({ phase, retry, host }: { phase: HomePhase; retry(): void; host: CardHost }) {
  useModelEvents("room");
  // It doesn't change while the login's keyboard is still there.
  const [weather] = useState(() => (isCloudLogin() ? SKY : "0px"));
  const overflowY = useTabScroll();

  const [roomId, setRoomId] = useState<Id>();
  const room = AppData.roomMap.get(String(roomId));
  // A room that was deleted elsewhere is not chosen again when its id returns.
  if (roomId !== undefined && !room) setRoomId(undefined);

  const scroll = useRef<HTMLDivElement>(null);
  const sky = useRef<HTMLDivElement>(null);
  const column = useRef<HTMLElement>(null);
  /** Where the list was, how far down the column keeps out of the banner's way, and how far it reaches into the sky. */
  const last = useRef({ top: 0, spared: 0, raised: 0 });
  /** Follows the scrolling without a repaint. */
  const placeColumn = () => {
    const list = scroll.current;
    if (!list) return;
    const { scrollTop: top } = list;
    // The browser rounds to whole dots of the screen.
    list.classList.toggle("under", top > (sky.current?.offsetHeight ?? 0) + 1);
    // No faster than the list: the banner comes and goes without taking a room from under a finger.
    const [way, step] = [coveredOf(list) - last.current.spared, Math.abs(top - last.current.top)];
    const spared = last.current.spared + Math.max(-step, Math.min(way, step));
    const raised = Math.max(last.current.raised - step, 0);
    last.current = { top, spared, raised };
    list.classList.toggle("raised", raised > 0);
    column.current?.style.setProperty("top", `max(${weather} + ${HEADING - top - raised}px, ${spared}px)`);
  };
  // The list may have been scrolled before there was a column.
  // biome-ignore lint/correctness/useExhaustiveDependencies: at each other time the scrolling tells
  useLayoutEffect(placeColumn, [phase]);

  const choose = (chosen: RoomRecord | undefined) => {
    setRoomId(chosen?.roomId);
    const list = scroll.current;
    if (!list) return;
    // Its list begins at the top, but the weather that was scrolled away stays away, and the rooms where they are.
    const free = freePlace();
    const start = Math.max((sky.current?.offsetHeight ?? 0) - Math.max(coveredOf(list), free), 0);
    const top = Math.min(list.scrollTop, start);
    const { spared, raised } = last.current;
    last.current = { top, spared, raised: Math.min(raised + list.scrollTop - top, free, top) };
    list.scrollTo(0, top);
  };
  return (
    <div className="body">
      <div className="scroll" ref={scroll} style={{ overflowY }} onScroll={placeColumn}>
        <div ref={sky} style={{ height: `calc(${weather})` }}>
          {weather === SKY && <WeatherView navigator={host.navigator} />}
        </div>
        {phase === "ready" && (
          <div className="right">
            <HomeContents room={room} host={host} />
          </div>
        )}
        {phase === "failed" && <RetryView text={appText("   网络貌似不给力~\n请检查你的网络设置")} retry={retry} />}
      </div>
      {phase === "ready" && <RoomColumn ref={column} navigator={host.navigator} chosen={room} choose={choose} />}
    </div>
  );
}
