import { type ReactNode, useEffect, useRef } from "react";
import { parseRecord } from "#app/base/parseJson";
import type { Fields } from "#app/base/records";
import type { RouterDone } from "#app/platform/routerLink";
import { appText } from "#app/translation/appText";
import { type PageRequest, useRequest } from "./useRequest";

const REPLY_TIMEOUT_MS = 20_000;

/** By default, the back key doesn't close the page while a request is pending: the router executes it in any case. */
export interface RouterRequest extends Pick<PageRequest, "title" | "isDismissible" | "isOptional"> {
  /** Sends the request. Returns a function that stops waiting for the reply. */
  send(done: RouterDone): () => void;
  failToast: string;
  /** Treats a reply without a result code as a success. */
  isTerse?: boolean;
  done(reply: Fields): void;
}

/**
 * Sends requests to the home's router, by the cloud or the local network: one at a time, and only while the page is
 * open. Render `loadingOverlay`.
 */
export function useHomeRouter(): {
  sendRouterRequest(request: RouterRequest): void;
  loadingOverlay: ReactNode;
  isBusy: boolean;
} {
  const { sendRequest, ...shown } = useRequest();
  const stop = useRef<() => void>(undefined);
  useEffect(() => () => stop.current?.(), []);

  const sendRouterRequest = ({
    send,
    failToast,
    isTerse = false,
    isDismissible = false,
    ...request
  }: RouterRequest) => {
    // Ignores a second tap before the loading overlay appears.
    if (stop.current) return;
    sendRequest<Fields>({
      ...request,
      isDismissible,
      canceled: () => stop.current?.(),
      send(ok, fail) {
        let stopWaiting = () => {};
        const finish = () => {
          clearTimeout(timer);
          stopWaiting();
          stop.current = undefined;
        };
        const timer = setTimeout(() => {
          finish();
          fail(appText("超时，请重试"));
        }, REPLY_TIMEOUT_MS);
        stop.current = finish;
        stopWaiting = send((ran, output) => {
          finish();
          const reply = ran ? parseRecord(output) : undefined;
          const result = reply?.["resultCode"];
          if (reply && (result === undefined ? isTerse : String(result) === "1")) ok(reply);
          else fail(failToast);
        });
      },
    });
  };
  return { sendRouterRequest, ...shown };
}
