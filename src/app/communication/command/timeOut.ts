import { addListener, type EventName, emit } from "#app/base/events";
import { noop } from "#app/base/noop";
import type { Payloads } from "#app/base/Payloads";
import { parseRecord } from "#app/base/parseJson";
import { session } from "#app/model/session";
import { appText } from "#app/translation/appText";
import { getErrorMessageGateWay } from "../rest/errorTexts";

const LIMIT = 6000;
/** What was given up may still be done so long after that (ms). */
const LATE = 60_000;

/** Calls what the first event that is the answer comes to, or `giveUp` when none has come in time. */
function listen<N extends EventName>(
  name: N,
  outcomeOf: (payload: Payloads[N]) => (() => void) | undefined,
  limit: number,
  giveUp = noop,
): void {
  const timer = setTimeout(() => {
    listener.remove();
    giveUp();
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
 * Waits for the event that is the answer: `outcomeOf` gives what is to be called then, and nothing for any other event.
 * Exactly one outcome is called; none after a logout.
 */
export function awaitEvent<N extends EventName>(
  name: N,
  outcomeOf: (payload: Payloads[N]) => (() => void) | undefined,
  onFail: (text: string) => void,
  limit = LIMIT,
): void {
  const login = session.number;
  listen(name, outcomeOf, limit, () => {
    if (session.number !== login) return;
    emit("noAnswer");
    onFail(appText("超时，请重试"));
  });
}

/**
 * Waits for the answer that carries this serial number. `late` is for what must not happen unnoticed: it was done after all,
 * though its time was up.
 */
export function timeOut(
  sno: string,
  onSuccess: () => void,
  onFail: (text: string) => void,
  limit = LIMIT,
  late?: () => void,
): void {
  const outcomeOf =
    (done: () => void, failed: (text: string) => void) =>
    ({ data }: { data: string }) => {
      // Most reports are somebody else's: don't parse what can't hold the number.
      if (!data.includes(sno)) return undefined;
      const answer = parseRecord(data);
      if (answer?.["sno"] !== sno) return undefined;
      const { errorCode } = answer;
      const isDone = errorCode !== undefined && errorCode !== null && Number(errorCode) === 0;
      return isDone ? done : () => failed(getErrorMessageGateWay(errorCode));
    };
  const giveUp = (text: string) => {
    onFail(text);
    if (late) listen("deviceState", outcomeOf(late, noop), LATE);
  };
  awaitEvent("deviceState", outcomeOf(onSuccess, onFail), giveUp, limit);
}
