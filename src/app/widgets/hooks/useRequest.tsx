import { type ReactNode, useState } from "react";
import { toastShow } from "#app/base/toast";
import type { Fail, UntypedReply } from "#app/communication/rest/Fetch";
import { failureText } from "#app/communication/rest/failureText";
import { bindToLogin } from "#app/model/session";
import { appText } from "#app/translation/appText";
import { LoadingView } from "../dialogs/LoadingView";
import { useIsMounted } from "./useIsMounted";

/** The reply may be missing if none of its fields is required: commands succeed without one. */
type ReplyArguments<Reply> = object extends Reply ? [reply?: object] : [reply: Reply];

export interface AskOptions<Reply = UntypedReply> {
  /** Text of the loading overlay. */
  title?: string;
  /** Whether the back key may close the page meanwhile. Defaults to true for some titles (`LoadingView`). */
  isPassing?: boolean;
  /**
   * The request waits for a person who may never come: the back key only hides the loading overlay and calls `givenUp`.
   * After that, errors are ignored.
   */
  isOptional?: boolean;
  givenUp?(): void;
  /** Only reads data for the page. Once the page has closed, the request isn't sent and errors are ignored. */
  isRead?: boolean;
  /**
   * Delay before sending (ms). The user has confirmed the request, so it is sent even if the page has closed by then.
   */
  wait?: number;
  send(ok: (...answer: ReplyArguments<Reply>) => void, fail: Fail): void;
  /** Toasts, also shown if the page has closed, but not after a logout. `failToast` defaults to the error of the request. */
  okToast?: string;
  failToast?: string;
  /** Called after a success, if the page is still open. */
  done?: (reply: NoInfer<Reply>) => void;
  failed?(text: string): void;
}

/**
 * For a page that sends requests to the cloud or a device. Render `cover`, the loading overlay: it covers the page
 * while a request is pending (`isBusy`).
 */
export function useRequest(): {
  ask<Reply = UntypedReply>(request: AskOptions<Reply>): void;
  cover: ReactNode;
  isBusy: boolean;
} {
  const [pending, setPending] = useState<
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
    const removeEntry = () => setPending((all) => all.filter((other) => other !== entry));
    let isCanceled = false;
    const cancel = () => {
      isCanceled = true;
      removeEntry();
      givenUp?.();
    };
    const entry = { title, isPassing, leave: isOptional ? cancel : undefined };
    const finish = (outcome: () => void) => {
      if (!isOpen.current) return;
      removeEntry();
      outcome();
    };
    const isObsolete = () => isRead && !isOpen.current;
    const request = () =>
      send(
        bindToLogin((...[reply = {}]) => {
          if (okToast) toastShow(okToast);
          finish(() => done?.(reply as Reply));
        }),
        bindToLogin((failure) => {
          if (isObsolete() || isCanceled) return;
          const text = failToast ?? failureText(failure);
          toastShow(text);
          finish(() => failed?.(text));
        }),
      );
    setPending((previous) => [...previous, entry]);
    // Another user hasn't confirmed the request.
    const requestLater = bindToLogin(() => isObsolete() || request());
    if (wait) setTimeout(requestLater, wait);
    else request();
  };
  const [first] = pending;
  const isBusy = first !== undefined;
  return { ask, cover: <LoadingView isShow={isBusy} {...first} />, isBusy };
}
