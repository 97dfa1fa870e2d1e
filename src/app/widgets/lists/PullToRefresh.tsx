import { type ReactNode, useEffect, useRef } from "react";
import { appText } from "#app/translation/appText";
import "./PullToRefresh.css";

/** The list is refreshed if it has moved down this far (px) on release. */
const REFRESH_DISTANCE = 50;
const MAX_DISTANCE = 90;
/** Movement of the list, as a fraction of the drag. */
const DRAG_FACTOR = 0.5;
/** Distance from the last row that counts as the end (px). */
const END_DISTANCE = 10;

interface PullToRefreshProps {
  isRefreshing: boolean;
  refresh(): void;
  /**
   * Called when the end of the list is visible: the user has just scrolled there (`isScrolled`), continues to scroll
   * there, or new `contents` don't fill the screen.
   */
  reachEnd?(isScrolled: boolean): void;
  /** Screen heights before the last row that count as the end. */
  ahead?: number;
  contents?: unknown;
  children: ReactNode;
}

/** A scrollable list with pull-to-refresh. The mouse wheel only scrolls. */
export function PullToRefresh({ contents, ahead = 0, children, ...actions }: PullToRefreshProps) {
  const { isRefreshing } = actions;
  const box = useRef<HTMLDivElement>(null);
  const latestActions = useRef(actions);
  latestActions.current = actions;
  const lastTop = useRef(0);
  const wasNear = useRef(false);

  useEffect(() => {
    const element = box.current!;
    let startY: number | undefined;
    let pulled = 0;
    const pull = (distance: number) => {
      pulled = distance;
      element.style.setProperty("--pull", `${distance}px`);
    };
    const start = ({ touches }: TouchEvent) => {
      const canPull = touches.length === 1 && element.scrollTop <= 0 && !latestActions.current.isRefreshing;
      startY = canPull ? touches[0]!.clientY : undefined;
    };
    const move = (event: TouchEvent) => {
      if (startY === undefined) return;
      const distance = (event.touches[0]!.clientY - startY) * DRAG_FACTOR;
      // A drag that starts upward scrolls.
      if (distance <= 0 && pulled === 0) startY = undefined;
      else event.preventDefault();
      pull(Math.min(Math.max(distance, 0), MAX_DISTANCE));
    };
    const release = (event: TouchEvent) => {
      if (event.type === "touchend" && pulled >= REFRESH_DISTANCE) latestActions.current.refresh();
      startY = undefined;
      pull(0);
    };
    element.addEventListener("touchstart", start, { passive: true });
    element.addEventListener("touchmove", move, { passive: false });
    element.addEventListener("touchend", release);
    element.addEventListener("touchcancel", release);
  }, []);

  const isNear = () => {
    const { scrollTop, clientHeight, scrollHeight } = box.current!;
    return scrollTop + clientHeight >= scrollHeight - Math.max(END_DISTANCE, ahead * clientHeight);
  };
  /** Only reacts to scrolling down, because a list that became shorter moves up automatically. */
  const onScroll = () => {
    const { scrollTop } = box.current!;
    const near = isNear();
    if (scrollTop > lastTop.current && near) latestActions.current.reachEnd?.(!wasNear.current);
    lastTop.current = scrollTop;
    wasNear.current = near;
  };
  const checkEnd = () => {
    wasNear.current = false;
    if (isNear()) latestActions.current.reachEnd?.(false);
  };
  // biome-ignore lint/correctness/useExhaustiveDependencies: new contents may not fill the screen
  useEffect(checkEnd, [contents]);

  return (
    <div className="pull" ref={box} onScroll={onScroll}>
      <div className={isRefreshing ? "head turning" : "head"}>
        <i className="turn" {...(isRefreshing && { role: "status", "aria-label": appText("加载中") })} />
      </div>
      {children}
    </div>
  );
}
