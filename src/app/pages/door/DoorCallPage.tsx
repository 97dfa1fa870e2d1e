import { useCallback, useSyncExternalStore } from "react";
import { type DoorCall, doorCall } from "../../platform/VLCPlayer";
import { appText } from "../../translation/appText";
import { Picture } from "../../widgets/controls/Picture";
import { useLeaveGuard } from "../../widgets/hooks/useLeaveGuard";
import "./door.css";

interface Key {
  title: string;
  look: string;
  picture: string;
  press(): void;
}
const HANG_UP: Key = { title: "挂断", look: "no", picture: "call_end", press: doorCall.hangUp };
const ANSWER: Key = { title: "接听", look: "yes", picture: "call_answer", press: doorCall.answer };
const KEYS: Record<DoorCall["kind"], Key[]> = { ring: [HANG_UP, ANSWER], talk: [HANG_UP], watch: [HANG_UP] };

const FAULTS = { refused: "语音对讲需要获得麦克风权限", missing: "没有可用的麦克风" };

/** Who is at the door: one talks, opens and hangs up. */
export function DoorCallPage() {
  const call = useSyncExternalStore(doorCall.watch, doorCall.now);
  useLeaveGuard(doorCall.hangUp);
  const picture = call?.picture;
  const fill = useCallback(
    (video: HTMLVideoElement | null) => {
      if (video) video.srcObject = picture ?? null;
    },
    [picture],
  );
  if (!call) return <div className="doorcall" />;
  return (
    <div className={`doorcall ${call.kind === "ring" ? "" : "answered"}`}>
      <h1>
        {appText("门口机")}
        {call.fault && <small>{appText(FAULTS[call.fault])}</small>}
      </h1>
      <div className={`view ${call.isEnded ? "ended" : ""}`}>
        <video ref={fill} muted autoPlay playsInline />
        {call.isEnded && (
          <button type="button" className="start" aria-label={appText("重试")} onClick={doorCall.again}>
            <Picture name="common_refresh.png" />
          </button>
        )}
      </div>
      <button type="button" className="open" disabled={call.isUnlocking} onClick={doorCall.unlock}>
        <Picture name="door_unlock" />
        {appText("开锁")}
      </button>
      <div className="deck">
        {KEYS[call.kind].map(({ title, look, picture: name, press }) => (
          <button type="button" key={title} className={look} onClick={press}>
            <Picture name={name} />
            {appText(title)}
          </button>
        ))}
      </div>
    </div>
  );
}
