import { addListener } from "../../base/events";
import { toastShow } from "../../base/toast";
import type { Route, ScreenStack } from "../../navigation/stack";
import { isForeground } from "../../platform/appState";
import { showNotification, takeNotificationBack } from "../../platform/notifications";
import { ringUser } from "../../platform/ringUser";
import { doorCall } from "../../platform/VLCPlayer";
import { appText } from "../../translation/appText";

/** Calls the user to the door; what it returns ends that. */
function callUser(): () => void {
  const still = ringUser();
  const isShown = isForeground()
    ? undefined
    : showNotification(appText("门口机"), appText("有人按门铃"), { type: "door" }, { tag: "door" }).catch(() => {});
  return () => {
    still();
    isShown?.then(() => takeNotificationBack("door")).catch(() => {});
  };
}

/** Shows whoever rings above everything, as long as the call lasts: also over a login that begins or ends meanwhile. */
export function openCalls(stack: ScreenStack): void {
  let shown: Route | undefined;
  const follow = () => {
    const isOpen = shown !== undefined && stack.routes().includes(shown);
    if (doorCall.now() && !isOpen && stack.routes().length > 0) {
      shown = { name: "DoorCallPage", component: "DoorCallPage" };
      stack.raise(shown);
    } else if (!doorCall.now() && isOpen) {
      const route = shown!;
      shown = undefined;
      stack.remove(route);
    }
  };
  let endRing: (() => void) | undefined;
  doorCall.watch(() => {
    const rings = doorCall.now()?.kind === "ring";
    if (rings) endRing ??= callUser();
    else {
      endRing?.();
      endRing = undefined;
    }
    follow();
  });
  stack.watch(follow);
  addListener("doorUnlocked", (isOpen) => toastShow(appText(isOpen ? "开锁成功" : "开锁失败")));
}
