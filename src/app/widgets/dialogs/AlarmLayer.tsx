import { useEffect, useRef, useState, useSyncExternalStore } from "react";
import { cameraMotion } from "#app/platform/cameraMotion";
import { isCameraMotion } from "#app/platform/isCameraMotion";
import { pushClient } from "#app/platform/push";
import { type ShownAlarm, shownAlarms } from "#app/platform/shownAlarms";
import { doorCall } from "#app/platform/VLCPlayer";
import { textInContext } from "#app/translation/appText";
import { Picture } from "../controls/Picture";
import { useModelEvents } from "../hooks/useModel";
import "./AlarmLayer.css";

/** Ignores taps this soon (ms) after a card has appeared: they were meant for the element below. */
const TAP_DELAY_MS = 500;

function Card({ alarm }: { alarm: ShownAlarm }) {
  const isMotion = isCameraMotion(alarm.extras);
  const card = useRef<HTMLDivElement>(null);
  const [isReady, setReady] = useState(false);
  useEffect(() => {
    // Below many other alarms, the card would be out of sight. Camera motion must not scroll alarms away.
    if (!isMotion) card.current!.scrollIntoView({ block: "nearest" });
    const timer = setTimeout(() => setReady(true), TAP_DELAY_MS);
    return () => clearTimeout(timer);
  }, [isMotion]);
  const close = () => (isMotion ? cameraMotion.close() : shownAlarms.remove(alarm));
  return (
    <div ref={card} className={`${isMotion ? "motion" : ""} ${isReady ? "ready" : ""}`}>
      <button type="button" onClick={() => pushClient.open(alarm.extras)}>
        <Picture name={isMotion ? "d_bolt_camera" : "d_online_alarm"} />
        <span>
          <b>{alarm.title}</b>
          {alarm.content}
        </span>
      </button>
      <button type="button" aria-label={textInContext("alarm", "关闭")} onClick={close}>
        <Picture name="common_close" />
      </button>
    </div>
  );
}

/**
 * Shows alarms above all pages, and below them the newest camera motion. During a door call there is room only for the
 * newest alarm.
 */
export function AlarmLayer() {
  const alarms = useSyncExternalStore(shownAlarms.watch, shownAlarms.now);
  useModelEvents("cameraMotion");
  const isAtDoor = useSyncExternalStore(doorCall.watch, () => doorCall.now() !== undefined);
  const cards = isAtDoor ? [shownAlarms.newest()] : [...alarms, cameraMotion.now()];
  return (
    <div className={`alarmlayer ${isAtDoor ? "atdoor" : ""}`} role="alert" aria-atomic={false}>
      {cards.map((alarm) => alarm && <Card key={JSON.stringify(alarm)} alarm={alarm} />)}
    </div>
  );
}
