import { addListener } from "#app/base/events";
import { hideToast, toastShow } from "#app/base/toast";
import { addBackHandler } from "#app/navigation/backKey";
import type { Route, ScreenStack } from "#app/navigation/stack";
import { isForeground } from "#app/platform/appState";
import { showNotification, takeNotificationBack } from "#app/platform/notifications";
import { ringUser } from "#app/platform/ringUser";
import { type DoorCall, doorCall } from "#app/platform/VLCPlayer";
import { appText } from "#app/translation/appText";

/** Calls the user to the door; what it returns ends that. */
function callUser(): () => void {
  const { heard, end } = ringUser();
  let isOver = false;
  const show = async () => {
    const silent = await heard;
    if (isOver || (silent && isForeground())) return false;
    await showNotification(appText("门口机"), appText("有人按门铃"), { type: "door" }, { tag: "door", silent });
    return true;
  };
  const shown = show().catch(() => false);
  return () => {
    isOver = true;
    end();
    shown.then((isShown) => (isShown ? takeNotificationBack("door") : undefined)).catch(() => {});
  };
}

/** What was meant for a call that has just ended must not act on what lay below it (ms). */
const AFTERMATH = 500;

function takeNoTaps(): void {
  const drop = (event: Event) => {
    event.stopImmediatePropagation();
    event.preventDefault();
  };
  const names = ["pointerdown", "mousedown", "click"];
  for (const name of names) addEventListener(name, drop, true);
  const takeBackKey = addBackHandler(() => true);
  setTimeout(() => {
    for (const name of names) removeEventListener(name, drop, true);
    takeBackKey();
  }, AFTERMATH);
}

/** Shows whoever rings above everything, as long as the call lasts: also over a login that begins or ends meanwhile. */
export function openCalls(stack: ScreenStack): void {
  let shown: Route | undefined;
  const isCovered = () => shown !== undefined && stack.routes().at(-1) !== shown;
  const follow = () => {
    const isOpen = shown !== undefined && stack.routes().includes(shown);
    if (doorCall.now() && !isOpen && stack.routes().length > 0) {
      shown = { name: "DoorCallPage", component: "DoorCallPage" };
      stack.raise(shown);
    } else if (!doorCall.now() && isOpen) {
      const route = shown!;
      if (!isCovered()) takeNoTaps();
      shown = undefined;
      stack.remove(route);
    }
  };
  // Until the page of the call is there to take the key.
  addBackHandler(() => {
    const call = isCovered() ? undefined : doorCall.now();
    if (call && call.kind !== "ring") doorCall.leave();
    return call !== undefined;
  });
  let endRing: (() => void) | undefined;
  let kind: DoorCall["kind"] | undefined;
  doorCall.watch(() => {
    const before = kind;
    kind = doorCall.now()?.kind;
    const rings = kind === "ring";
    // What was said of another call would seem to be about this one.
    if (kind !== before && (rings || kind === "watch")) hideToast();
    // Who rings is seen, whatever the user had opened over the call before.
    if (kind !== before && rings && isCovered()) stack.remove(shown!);
    if (rings) endRing ??= callUser();
    else {
      endRing?.();
      endRing = undefined;
    }
    follow();
  });
  stack.watch(follow);
  addListener("doorUnlocked", (outcome) => {
    // Without an answer the door may be open.
    if (outcome === "unanswered") toastShow(appText("室内机没有回应"));
    else toastShow(appText(outcome ? "开锁成功" : "开锁失败"));
  });
}
