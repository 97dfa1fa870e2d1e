import { addListener, type EventName, emit } from "#app/base/events";
import { noop } from "#app/base/noop";
import type { Payloads } from "#app/base/Payloads";
import { parseRecord } from "#app/base/parseJson";
import { bindToLogin } from "#app/model/session";
import { appText } from "#app/translation/appText";
import { getErrorMessageGateWay } from "../rest/errorTexts";

const TIMEOUT_MS = 6000;
/** How long (ms) after a timeout a late success is still reported. */
const LATE_REPLY_MS = 60_000;

/** Calls the function that `outcomeOf` returns for the first matching event, or `onTimeout` after the timeout. */
function listen<N extends EventName>(
  name: N,
  outcomeOf: (payload: Payloads[N]) => (() => void) | undefined,
  limit: number,
  onTimeout = noop,
): void {
  const timer = setTimeout(() => {
    listener.remove();
    onTimeout();
  }, limit);
  const listener = addListener(name, (payload) => {
    const outcome = outcomeOf(payload);
    if (!outcome) return;
    clearTimeout(timer);
    listener.remove();
    outcome();
  });
}

/**
 * Waits for the event that is the reply: for this event `outcomeOf` returns the function to call, `undefined` for all
 * others. Calls either that function or `onFail`, once. A timeout after a logout is ignored.
 */
export function awaitEvent<N extends EventName>(
  name: N,
  outcomeOf: (payload: Payloads[N]) => (() => void) | undefined,
  onFail: (text: string) => void,
  limit = TIMEOUT_MS,
): void {
  const onTimeout = bindToLogin(() => {
    emit("noAnswer");
    onFail(appText("超时，请重试"));
  });
  listen(name, outcomeOf, limit, onTimeout);
}

/** Waits for the reply with this serial number. `onLateSuccess` is called if the command succeeds only after the timeout. */
export function timeOut(
  sno: string,
  onSuccess: () => void,
  onFail: (text: string) => void,
  limit = TIMEOUT_MS,
  onLateSuccess?: () => void,
): void {
  const outcomeOf =
    (done: () => void, failed: (text: string) => void) =>
    ({ data }: { data: string }) => {
      // Most reports belong to other commands: parse only those that contain the number.
      if (!data.includes(sno)) return undefined;
      const reply = parseRecord(data);
      if (reply?.["sno"] !== sno) return undefined;
      const { errorCode } = reply;
      const isDone = errorCode !== undefined && errorCode !== null && Number(errorCode) === 0;
      return isDone ? done : () => failed(getErrorMessageGateWay(errorCode));
    };
  const onTimeout = (text: string) => {
    onFail(text);
    if (onLateSuccess) listen("deviceState", outcomeOf(onLateSuccess, noop), LATE_REPLY_MS);
  };
  awaitEvent("deviceState", outcomeOf(onSuccess, onFail), onTimeout, limit);
}
