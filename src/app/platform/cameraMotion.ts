import { emit } from "#app/base/events";
import type { ShownAlarm } from "./shownAlarms";

/** How long the card stays open. */
const OPEN_MS = 6000;

let newest: ShownAlarm | undefined;
let timer: ReturnType<typeof setTimeout>;

function show(motion: ShownAlarm | undefined): void {
  clearTimeout(timer);
  newest = motion;
  emit("cameraMotion");
}

/** The newest motion that a camera reported. The event "cameraMotion" reports each change. */
export const cameraMotion = {
  /** `undefined` if its card is closed. */
  now: () => newest,
  show(motion: ShownAlarm): void {
    show(motion);
    timer = setTimeout(cameraMotion.close, OPEN_MS);
  },
  close: (): void => show(undefined),
};
