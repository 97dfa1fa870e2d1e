import { useEffect, useRef, useState, useSyncExternalStore } from "react";
import { pushClient } from "../../platform/push";
import { type ShownAlarm, shownAlarms } from "../../platform/shownAlarms";
import { Picture } from "../controls/Picture";
import "./AlarmLayer.css";

/** The finger that is on its way when it appears means what lies below (ms). */
const UNTOUCHED = 500;

function Alarm({ title, content, extras }: ShownAlarm) {
  const place = useRef<HTMLButtonElement>(null);
  const [isReady, setReady] = useState(false);
  useEffect(() => {
    // Below many others it would be out of sight.
    place.current!.scrollIntoView({ block: "nearest" });
    const timer = setTimeout(() => setReady(true), UNTOUCHED);
    return () => clearTimeout(timer);
  }, []);
  return (
    <button type="button" ref={place} className={isReady ? "ready" : ""} onClick={() => pushClient.open(extras)}>
      <Picture name="d_online_alarm" />
      <span>
        <b>{title}</b>
        {content}
      </span>
    </button>
  );
}

/** Tells of alarms above whatever is open. */
export function AlarmLayer() {
  const alarms = useSyncExternalStore(shownAlarms.watch, shownAlarms.now);
  return (
    <div className="alarmlayer" role="alert" aria-atomic={false}>
      {alarms.map((alarm) => (
        <Alarm key={JSON.stringify(alarm)} {...alarm} />
      ))}
    </div>
  );
}
