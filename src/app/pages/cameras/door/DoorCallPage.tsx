import { useLayoutEffect, useState, useSyncExternalStore } from "react";
import { canUnlock, type DoorCall, doorCall } from "#app/platform/VLCPlayer";
import { appText } from "#app/translation/appText";
import { type LargeButton, LargeButtonBar } from "#app/widgets/controls/LargeButtonBar";
import { Picture } from "#app/widgets/controls/Picture";
import { DarkBackground } from "#app/widgets/frames/DarkBackground";
import { LiveView } from "#app/widgets/frames/LiveView";
import { useLeaveGuard } from "#app/widgets/hooks/useLeaveGuard";
import "./door.css";

const HANG_UP: LargeButton = { title: "挂断", look: "no", picture: "call_end", press: doorCall.hangUp };
const ANSWER: LargeButton = { title: "接听", look: "yes", picture: "call_answer", press: doorCall.answer };
const BUTTONS: Record<DoorCall["kind"], LargeButton[]> = { ring: [HANG_UP, ANSWER], talk: [HANG_UP], watch: [HANG_UP] };

const ERRORS = { refused: "语音对讲需要获得麦克风权限", missing: "没有可用的麦克风" };

/** Delay (ms) before a new ring accepts taps: the user may have been about to tap something else. */
const TAP_DELAY_MS = 1000;

function useIsReady(isRinging: boolean): boolean {
  const [isReady, setReady] = useState(!isRinging);
  useLayoutEffect(() => {
    setReady(!isRinging);
    const timer = setTimeout(() => setReady(true), TAP_DELAY_MS);
    return () => clearTimeout(timer);
  }, [isRinging]);
  return isReady;
}

/** Page of a door call, to see the visitor, talk, unlock the door and hang up. */
export function DoorCallPage() {
  const call = useSyncExternalStore(doorCall.watch, doorCall.now);
  const isReady = useIsReady(call?.kind === "ring");
  useLeaveGuard(() => isReady && doorCall.leave());
  if (!call) return <DarkBackground>{null}</DarkBackground>;
  return (
    <DarkBackground className={`doorcall ${call.kind === "ring" ? "" : "answered"}`}>
      <h1>
        {appText("门口机")}
        {call.microphoneError && <small>{appText(ERRORS[call.microphoneError])}</small>}
      </h1>
      <LiveView
        picture={call.picture}
        isEnded={call.isEnded}
        error={call.isUnsupported ? appText("此手机无法播放该视频") : undefined}
        again={call.isUnsupported ? undefined : doorCall.again}
      />
      <div className="keys" inert={!isReady}>
        <button
          type="button"
          className="open"
          disabled={!canUnlock(call) || call.isUnlocking}
          onClick={doorCall.unlock}
        >
          <Picture name="door_unlock" />
          {appText("开锁")}
        </button>
        <LargeButtonBar keys={BUTTONS[call.kind]} />
      </div>
    </DarkBackground>
  );
}
