import { type MouseEvent, useLayoutEffect, useRef, useState, useSyncExternalStore } from "react";
import { formatTime, today } from "#app/base/formatDate";
import { cameraMotion } from "#app/platform/cameraMotion";
import { isCameraMotion } from "#app/platform/isCameraMotion";
import { pushClient } from "#app/platform/push";
import { type ShownAlarm, shownAlarms } from "#app/platform/shownAlarms";
import { doorCall } from "#app/platform/VLCPlayer";
import { textInContext } from "#app/translation/appText";
import { Picture } from "../controls/Picture";
import { useModelEvents } from "../hooks/useModel";
import { useOnMount } from "../hooks/useOnMount";
import { restoreFocusLater } from "./Overlay";
import "./AlarmLayer.css";

/** Formats a time (ms) as the message center does: "08:30:00 2020-01-02". */
function clockFirst(time: number): string {
  const date = new Date(time);
  return `${formatTime(date.getHours(), date.getMinutes(), date.getSeconds())} ${today(date)}`;
}

const MINUTE_MS = 60_000;
/** Units and their length (min). */
const UNITS = [
  ["day", 1440],
  ["hour", 60],
  ["minute", 1],
] as const;

/**
 * Shows how long ago an alarm was sent, such as "50m ago", after its first minute. Hidden from screen readers, because
 * they would read each change.
 */
function Age({ time }: { time: number }) {
  const [now, setNow] = useState(Date.now);
  useOnMount(() => {
    const timer = setInterval(() => setNow(Date.now()), MINUTE_MS);
    return () => clearInterval(timer);
  });
  const minutes = Math.floor((now - time) / MINUTE_MS);
  const [unit, length] = UNITS.find((entry) => minutes >= entry[1]) ?? [];
  if (!unit) return null;
  const format = new Intl.RelativeTimeFormat(document.documentElement.lang, { style: "narrow" });
  return <span aria-hidden> {format.format(-Math.floor(minutes / length), unit)} ·</span>;
}

/** `others` are the texts of the earlier alarms, the newest first. */
function Card({ alarm, others = [] }: { alarm: ShownAlarm; others?: string[] }) {
  const { title, content, extras, time } = alarm;
  const isMotion = isCameraMotion(extras);
  const card = useRef<HTMLDivElement>(null);
  useLayoutEffect(() => {
    const box = card.current!;
    const layer = box.parentElement!;
    return () => {
      if (!box.contains(document.activeElement)) return;
      // A keyboard user has closed the card, or a newer alarm replaces it. The next card is rendered by then.
      queueMicrotask(() => {
        const next = layer.querySelector("button");
        if (next) next.focus({ preventScroll: true });
        else restoreFocusLater();
      });
    };
  }, []);
  return (
    <div className={isMotion ? "motion" : "alarmbar"} ref={card}>
      {/* All alarms are in the message center, also those whose type the app doesn't know. */}
      <button type="button" onClick={() => pushClient.open(isMotion ? extras : {})}>
        <Picture name={isMotion ? "d_bolt_camera" : "d_online_alarm"} look="plain" />
        <span>
          <small className="one">
            {title}
            {time && <Age time={time} />}
            {time && ` ${clockFirst(time)}`}
          </small>
          <b className="twolines">{content}</b>
          {others.length > 0 && (
            <small className="one" aria-hidden>
              {others.join(" · ")}
            </small>
          )}
        </span>
        {others.length > 0 && <b>+{others.length}</b>}
      </button>
      <button
        type="button"
        aria-label={textInContext("alarm", "关闭")}
        onClick={() => (isMotion ? cameraMotion.close() : shownAlarms.remove([alarm]))}
      >
        <Picture name="common_close" />
      </button>
    </div>
  );
}

/**
 * Shows the newest alarm in a bar above all pages, which start below it. The line below its text begins with the alarm
 * before. The newest camera motion covers the page, which would move twice otherwise, because its card closes
 * automatically. During a door call it would hide the visitor.
 */
export function AlarmLayer() {
  const alarms = useSyncExternalStore(shownAlarms.watch, shownAlarms.now);
  useModelEvents("cameraMotion");
  const isAtDoor = useSyncExternalStore(doorCall.watch, () => doorCall.now() !== undefined);
  const [alarm, ...earlier] = alarms.toReversed();
  const others = earlier.map(({ content }) => content);
  const motion = isAtDoor ? undefined : cameraMotion.now();
  const [hasMovedPages, setMovedPages] = useState(false);
  if (alarm && !hasMovedPages) setMovedPages(true);
  // A tap doesn't take the focus from a text field: the phone would close its keyboard.
  const keepFocus = (event: MouseEvent) => event.preventDefault();
  return (
    <div
      className={`alarmlayer ${hasMovedPages && !alarm ? "closed" : ""}`}
      role="alert"
      aria-atomic={false}
      onMouseDown={keepFocus}
    >
      {alarm && <Card key={JSON.stringify(alarm)} alarm={alarm} others={others} />}
      {motion && <Card key={JSON.stringify(motion)} alarm={motion} />}
    </div>
  );
}
