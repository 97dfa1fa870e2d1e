import { addListener } from "#app/base/events";
import { hideToast, toastShow } from "#app/base/toast";
import { addBackHandler } from "#app/navigation/backKey";
import type { Route, ScreenStack } from "#app/navigation/stack";
import { isForeground } from "#app/platform/appState";
import { closeNotification, showNotification } from "#app/platform/notifications";
import { ringUser } from "#app/platform/ringUser";
import { type DoorCall, doorCall } from "#app/platform/VLCPlayer";
import { appText } from "#app/translation/appText";

/** Alerts the user by a ring tone and a notification. Returns a function that ends both. */
function alertUser(): () => void {
  const { isAudible, end } = ringUser();
  let isEnded = false;
  const show = async () => {
    const silent = await isAudible;
    if (isEnded || (silent && isForeground())) return false;
    await showNotification(appText("门口机"), appText("有人按门铃"), { type: "door" }, { tag: "door", silent });
    return true;
  };
  const shown = show().catch(() => false);
  return () => {
    isEnded = true;
    end();
    shown.then((isShown) => (isShown ? closeNotification("door") : undefined)).catch(() => {});
  };
}

/** How long (ms) input is ignored after a call has ended: it was meant for the call, not for the page below. */
const IGNORE_INPUT_MS = 500;

function ignoreInput(): void {
  const ignoreEvent = (event: Event) => {
    event.stopImmediatePropagation();
    event.preventDefault();
  };
  const names = ["pointerdown", "mousedown", "click"];
  for (const name of names) addEventListener(name, ignoreEvent, true);
  const removeBackHandler = addBackHandler(() => true);
  setTimeout(() => {
    for (const name of names) removeEventListener(name, ignoreEvent, true);
    removeBackHandler();
  }, IGNORE_INPUT_MS);
}

/** Shows a door call above all pages as long as it lasts, even if a login starts or ends in the meantime. */
export function openCalls(stack: ScreenStack): void {
  let shown: Route | undefined;
  const isCovered = () => shown !== undefined && stack.routes().at(-1) !== shown;
  const updatePage = () => {
    const isOpen = shown !== undefined && stack.routes().includes(shown);
    if (doorCall.now() && !isOpen && stack.routes().length > 0) {
      shown = { name: "DoorCallPage", component: "DoorCallPage" };
      stack.raise(shown);
    } else if (!doorCall.now() && isOpen) {
      const route = shown!;
      if (!isCovered()) ignoreInput();
      shown = undefined;
      stack.remove(route);
    }
  };
  // Handles the back key until the page of the call has loaded.
  addBackHandler(() => {
    const call = isCovered() ? undefined : doorCall.now();
    if (call && call.kind !== "ring") doorCall.leave();
    return call !== undefined;
  });
  let endRing: (() => void) | undefined;
  let kind: DoorCall["kind"] | undefined;
  doorCall.watch(() => {
    const previousKind = kind;
    kind = doorCall.now()?.kind;
    const isRinging = kind === "ring";
    // A toast about another call would seem to be about this one.
    if (kind !== previousKind && (isRinging || kind === "watch")) hideToast();
    // A new ring must be visible, even if the user had opened another page above the previous call.
    if (kind !== previousKind && isRinging && isCovered()) stack.remove(shown!);
    if (isRinging) endRing ??= alertUser();
    else {
      endRing?.();
      endRing = undefined;
    }
    updatePage();
  });
  stack.watch(updatePage);
  addListener("doorUnlocked", (outcome) => {
    // Without a reply, the door may have been unlocked.
    if (outcome === "unanswered") toastShow(appText("室内机没有回应"));
    else toastShow(appText(outcome ? "开锁成功" : "开锁失败"));
  });
}
