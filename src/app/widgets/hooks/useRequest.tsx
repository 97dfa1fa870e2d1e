import { type ReactNode, useState } from "react";
import { toastShow } from "#app/base/toast";
import type { Fail, UntypedReply } from "#app/communication/rest/Fetch";
import { failureText } from "#app/communication/rest/failureText";
import { session } from "#app/model/session";
import { appText } from "#app/translation/appText";
import { LoadingView } from "../dialogs/LoadingView";
import { useIsMounted } from "./useIsMounted";

/** Commands are answered without a reply, which will do where nothing has to be in it. */
type Answer<Reply> = object extends Reply ? [reply?: object] : [reply: Reply];

export interface AskOptions<Reply = UntypedReply> {
  /** What the cover says meanwhile. */
  title?: string;
  /** The page may be left meanwhile, whatever the cover says. */
  isPassing?: boolean;
  /**
   * It waits for somebody who may not come: the back key only takes the cover away, and tells `givenUp`. From then on no
   * failure is told.
   */
  isOptional?: boolean;
  givenUp?(): void;
  /** It only fetches what the page shows: once that has closed, it isn't sent any more, nor is a failure told. */
  isRead?: boolean;
  /** How long it waits before it sends (ms). What was confirmed is sent, also when the page has closed by then. */
  wait?: number;
  send(ok: (...answer: Answer<Reply>) => void, fail: Fail): void;
  /** Told also when the page has closed; without `failToast`, what the failure says. */
  okToast?: string;
  failToast?: string;
  /** What the page makes of it, if it is still open. */
  done?: (reply: NoInfer<Reply>) => void;
  failed?(text: string): void;
}

/**
 * For a page that asks the cloud or a device for something: `cover`, to be drawn, lies over it until the answer, as long
 * as it `isBusy`.
 */
export function useRequest(): {
  ask<Reply = UntypedReply>(request: AskOptions<Reply>): void;
  cover: ReactNode;
  isBusy: boolean;
} {
  const [running, setRunning] = useState<
    { title: string; isPassing: boolean | undefined; leave: (() => void) | undefined }[]
  >([]);
  const isOpen = useIsMounted();

  const ask = <Reply = UntypedReply>({
    title = appText("请稍后"),
    isPassing,
    isOptional,
    givenUp,
    isRead,
    wait = 0,
    send,
    okToast,
    failToast,
    done,
    failed,
  }: AskOptions<Reply>) => {
    const login = session.number;
    const uncover = () => setRunning((all) => all.filter((other) => other !== own));
    let hasGivenUp = false;
    const giveUp = () => {
      hasGivenUp = true;
      uncover();
      givenUp?.();
    };
    const own = { title, isPassing, leave: isOptional ? giveUp : undefined };
    const end = (outcome: () => void) => {
      if (!isOpen.current) return;
      uncover();
      outcome();
    };
    const isVain = () => isRead && !isOpen.current;
    const request = () =>
      send(
        (...[reply = {}]) => {
          if (okToast) toastShow(okToast);
          end(() => done?.(reply as Reply));
        },
        (failure) => {
          if (isVain() || hasGivenUp) return;
          const text = failToast ?? failureText(failure);
          toastShow(text);
          end(() => failed?.(text));
        },
      );
    setRunning((others) => [...others, own]);
    if (!wait) request();
    // Another login has no part in what this one confirmed.
    else setTimeout(() => session.number === login && !isVain() && request(), wait);
  };
  const [first] = running;
  const isBusy = first !== undefined;
  return { ask, cover: <LoadingView isShow={isBusy} {...first} />, isBusy };
}
