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

export interface PageRequest<Reply = UntypedReply> {
  /** Text of the loading overlay. */
  title?: string;
  /** Whether the back key may close the page meanwhile. Defaults to true for some titles (`LoadingView`). */
  isDismissible?: boolean;
  /**
   * The request waits for a person who may never come: the back key only hides the loading overlay and calls `canceled`.
   * After that, errors are ignored.
   */
  isOptional?: boolean;
  canceled?(): void;
  /** Only reads data for the page. Once the page has closed, the request isn't sent and errors are ignored. */
  isRead?: boolean;
  /**
   * Delay before sending (ms). The user has confirmed the request, so it is sent even if the page has closed by then.
   */
  delay?: number;
  send(ok: (...answer: ReplyArguments<Reply>) => void, fail: Fail): void;
  /** Toasts, also shown if the page has closed, but not after a logout. `failToast` defaults to the error of the request. */
  okToast?: string;
  failToast?: string;
  /** Called after a success, if the page is still open. */
  done?: (reply: NoInfer<Reply>) => void;
  failed?(text: string): void;
}

/**
 * For a page that sends requests to the cloud or a device. Render `loadingOverlay`: it covers the page
 * while a request is pending (`isBusy`).
 */
export function useRequest(): {
  sendRequest<Reply = UntypedReply>(request: PageRequest<Reply>): void;
  loadingOverlay: ReactNode;
  isBusy: boolean;
} {
  const [pending, setPending] = useState<
    { title: string; isDismissible: boolean | undefined; onBack: (() => void) | undefined }[]
  >([]);
  const isOpen = useIsMounted();

  const sendRequest = <Reply = UntypedReply>({
    title = appText("请稍后"),
    isDismissible,
    isOptional,
    canceled,
    isRead,
    delay = 0,
    send,
    okToast,
    failToast,
    done,
    failed,
  }: PageRequest<Reply>) => {
    const removeEntry = () => setPending((all) => all.filter((other) => other !== entry));
    let isCanceled = false;
    const cancel = () => {
      isCanceled = true;
      removeEntry();
      canceled?.();
    };
    const entry = { title, isDismissible, onBack: isOptional ? cancel : undefined };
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
    if (delay) setTimeout(requestLater, delay);
    else request();
  };
  const [first] = pending;
  const isBusy = first !== undefined;
  return { sendRequest, loadingOverlay: <LoadingView isShow={isBusy} {...first} />, isBusy };
}
