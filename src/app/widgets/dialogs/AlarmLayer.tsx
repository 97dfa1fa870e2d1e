import { useEffect, useRef, useState, useSyncExternalStore } from "react";
import { pushClient } from "#app/platform/push";
import { type ShownAlarm, shownAlarms } from "#app/platform/shownAlarms";
import { doorCall } from "#app/platform/VLCPlayer";
import { textAbout } from "#app/translation/appText";
import { Picture } from "../controls/Picture";
import "./AlarmLayer.css";

/** The finger that is on its way when it appears means what lies below (ms). */
const UNTOUCHED = 500;

function Alarm({ alarm }: { alarm: ShownAlarm }) {
  const place = useRef<HTMLDivElement>(null);
  const [isReady, setReady] = useState(false);
  useEffect(() => {
    // Below many others it would be out of sight.
    place.current!.scrollIntoView({ block: "nearest" });
    const timer = setTimeout(() => setReady(true), UNTOUCHED);
    return () => clearTimeout(timer);
  }, []);
  return (
    <div ref={place} className={isReady ? "ready" : ""}>
      <button type="button" onClick={() => pushClient.open(alarm.extras)}>
        <Picture name="d_online_alarm" />
        <span>
          <b>{alarm.title}</b>
          {alarm.content}
        </span>
      </button>
      <button type="button" aria-label={textAbout("alarm", "关闭")} onClick={() => shownAlarms.remove(alarm)}>
        <Picture name="common_close" />
      </button>
    </div>
  );
}

/** Tells of alarms above whatever is open. */
export function AlarmLayer() {
  const alarms = useSyncExternalStore(shownAlarms.watch, shownAlarms.now);
  const isAtDoor = useSyncExternalStore(doorCall.watch, () => doorCall.now() !== undefined);
  return (
    <div className={`alarmlayer ${isAtDoor ? "atdoor" : ""}`} role="alert" aria-atomic={false}>
      {alarms.map((alarm) => (
        <Alarm key={JSON.stringify(alarm)} alarm={alarm} />
      ))}
    </div>
  );
}
