import { type ReactNode, useEffect, useRef } from "react";
import { parseRecord } from "#app/base/parseJson";
import type { Fields } from "#app/base/records";
import type { RouterDone } from "#app/platform/routerLink";
import { appText } from "#app/translation/appText";
import { type AskOptions, useRequest } from "./useRequest";

const LIMIT = 20_000;

/** Unless it says otherwise, the back key waits too: a router that was told something does it, whoever hears of it. */
export interface RouterRequest extends Pick<AskOptions, "title" | "isPassing" | "isOptional"> {
  /** Sends the request; returns how to give up waiting for the answer. */
  send(done: RouterDone): () => void;
  failToast: string;
  /** It also counts as done when the router doesn't say how it went. */
  isTerse?: boolean;
  done(reply: Fields): void;
}

/**
 * For a page that asks a router, by whichever road: one thing at a time, and the wait ends with the page. `cover` is to be
 * drawn.
 */
export function useHomeRouter(): { askRouter(request: RouterRequest): void; cover: ReactNode; isBusy: boolean } {
  const { ask, ...shown } = useRequest();
  const stop = useRef<() => void>(undefined);
  useEffect(() => () => stop.current?.(), []);

  const askRouter = ({ send, failToast, isTerse = false, isPassing = false, ...request }: RouterRequest) => {
    // A second tap may be quicker than the cover.
    if (stop.current) return;
    ask<Fields>({
      ...request,
      isPassing,
      givenUp: () => stop.current?.(),
      send(ok, fail) {
        let giveUp = () => {};
        const end = () => {
          clearTimeout(timer);
          giveUp();
          stop.current = undefined;
        };
        const timer = setTimeout(() => {
          end();
          fail(appText("超时，请重试"));
        }, LIMIT);
        stop.current = end;
        giveUp = send((ran, output) => {
          end();
          const reply = ran ? parseRecord(output) : undefined;
          const result = reply?.["resultCode"];
          if (reply && (result === undefined ? isTerse : String(result) === "1")) ok(reply);
          else fail(failToast);
        });
      },
    });
  };
  return { askRouter, ...shown };
}
