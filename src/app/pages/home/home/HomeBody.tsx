import { memo, useLayoutEffect, useRef, useState } from "react";
import { isCloudLogin } from "#app/base/flags";
import type { Id, RoomRecord } from "#app/base/records";
import { AppData } from "#app/model/AppData";
import type { CardHost } from "#app/pages/home/card/cardTaps";
import { WeatherView } from "#app/pages/home/weather/WeatherView";
import { windowSize } from "#app/platform/phone";
import { appText } from "#app/translation/appText";
import { RetryView } from "#app/widgets/frames/RetryView";
import type { HomeLoadState } from "#app/widgets/hooks/useHomeLoadState";
import { useModelEvents } from "#app/widgets/hooks/useModel";
import { useTabScroll } from "#app/widgets/hooks/useTabScroll";
import { HomeContents } from "./HomeContents";
import { RoomColumn } from "./RoomColumn";

/** Height (px) of the first heading. The room column starts below it. */
const HEADING = 30;

/**
 * Height of the weather area, in CSS, so that it follows rotation. In landscape `--h` alone would be too small for the
 * text.
 */
const SKY = "max(var(--h) / 7.5, var(--w) / 5)";

/** Height (px) of the list's top that the network banner covers. */
const coveredOf = (list: HTMLElement): number => Number.parseFloat(getComputedStyle(list).scrollPaddingTop) || 0;

/**
 * Space (px) that stays free above the first heading: otherwise the speech ball would cover a card. The stylesheet has
 * the same value.
 */
const freePlace = (): number => windowSize().width / 6 - HEADING + 5;

interface HomeBodyProps {
  phase: HomeLoadState;
  retry(): void;
  host: CardHost;
  /** An input, so that a rotated or folded phone gets cards of the new size. */
  windowWidth: number;
}

/**
 * The home tab below its title bar: the weather, the rooms, and the contents of the selected room. Memoized, because the
 * title bar renders for each new message, and would render all cards.
 */
export const HomeBody = memo(function HomeBody({ phase, retry, host, windowWidth }: HomeBodyProps) {
  useModelEvents("room", "changeLanguage");
  // The on-screen keyboard, which may still be open after the login, doesn't change `--h`.
  const [weather] = useState(() => (isCloudLogin() ? SKY : "0px"));
  const overflowY = useTabScroll();

  const [roomId, setRoomId] = useState<Id>();
  const room = AppData.roomMap.get(String(roomId));
  // Without this, a deleted room would be selected again when a room with its id appears.
  if (roomId !== undefined && !room) setRoomId(undefined);

  const scroll = useRef<HTMLDivElement>(null);
  const sky = useRef<HTMLDivElement>(null);
  const column = useRef<HTMLElement>(null);
  /**
   * Last scroll position (`top`), and the offsets that keep the column below the banner (`spared`) or move it up
   * (`raised`).
   */
  const last = useRef({ top: 0, spared: 0, raised: 0 });
  /** Moves the room column when the list scrolls, without a re-render. */
  const placeColumn = () => {
    const list = scroll.current;
    if (!list) return;
    const { scrollTop: top } = list;
    // Allows one more pixel, because the browser rounds to physical pixels.
    list.classList.toggle("under", top > (sky.current?.offsetHeight ?? 0) + 1);
    // Moves at most as far as the list was scrolled: a banner that appears or closes must not move a room that is being
    // tapped.
    const [way, step] = [coveredOf(list) - last.current.spared, Math.abs(top - last.current.top)];
    const spared = last.current.spared + Math.max(-step, Math.min(way, step));
    const raised = Math.max(last.current.raised - step, 0);
    last.current = { top, spared, raised };
    list.classList.toggle("raised", raised > 0);
    column.current?.style.setProperty("top", `max(${weather} + ${HEADING - top - raised}px, ${spared}px)`);
  };
  // The list may have been scrolled before the column was rendered.
  // biome-ignore lint/correctness/useExhaustiveDependencies: at all other times `onScroll` calls it
  useLayoutEffect(placeColumn, [phase]);

  const choose = (chosen: RoomRecord | undefined) => {
    setRoomId(chosen?.roomId);
    const list = scroll.current;
    if (!list) return;
    // Shows the start of the room's list, but the weather stays scrolled away, and the room column where it is.
    const free = freePlace();
    const start = Math.max((sky.current?.offsetHeight ?? 0) - Math.max(coveredOf(list), free), 0);
    const top = Math.min(list.scrollTop, start);
    const { spared, raised } = last.current;
    last.current = { top, spared, raised: Math.min(raised + list.scrollTop - top, free, top) };
    list.scrollTo(0, top);
  };
  return (
    <div className="body">
      {phase === "ready" && <RoomColumn ref={column} navigator={host.navigator} selected={room} choose={choose} />}
      <div className="scroll" ref={scroll} style={{ overflowY }} onScroll={placeColumn}>
        <div ref={sky} style={{ height: `calc(${weather})` }}>
          {weather === SKY && <WeatherView navigator={host.navigator} />}
        </div>
        {phase === "ready" && (
          <div className="right">
            <HomeContents room={room} host={host} windowWidth={windowWidth} />
          </div>
        )}
        {phase === "failed" && <RetryView text={appText("   网络貌似不给力~\n请检查你的网络设置")} retry={retry} />}
      </div>
    </div>
  );
});
