import { addListener } from "../base/events";
import { parseRecord } from "../base/parseJson";
import { session } from "../model/session";
import { appText } from "../translation/appText";
import { getErrorMessageGateWay } from "./errorTexts";

/** Waits for the answer that carries this serial number and calls exactly one of the two callbacks; none after a logout. */
export function timeOut(sno: string, onSuccess: () => void, onFail: (text: string) => void, limit = 6000): void {
  const login = session.number;
  const timer = setTimeout(() => {
    listener.remove();
    if (session.number === login) onFail(appText("超时，请重试"));
  }, limit);
  const listener = addListener("deviceState", ({ data }) => {
    // Most reports are somebody else's: don't parse what can't hold the number.
    if (!data.includes(sno)) return;
    const answer = parseRecord(data);
    if (answer?.["sno"] !== sno) return;
    clearTimeout(timer);
    listener.remove();
    const { errorCode } = answer;
    if (errorCode !== undefined && errorCode !== null && Number(errorCode) === 0) onSuccess();
    else onFail(getErrorMessageGateWay(errorCode));
  });
}
