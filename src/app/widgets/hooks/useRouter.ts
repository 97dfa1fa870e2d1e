import { type ReactNode, useEffect, useRef } from "react";
import { parseRecord } from "../../base/parseJson";
import type { Fields } from "../../base/records";
import type { RouterDone } from "../../platform/routerLink";
import { appText } from "../../translation/appText";
import { useRequest } from "./useRequest";

const LIMIT = 20_000;

export interface RouterRequest {
  /** Sends the request; returns how to give up waiting for the answer. */
  send(done: RouterDone): () => void;
  title?: string;
  failToast: string;
  /** It also counts as done when the router doesn't say how it went. */
  isTerse?: boolean;
  done(reply: Fields): void;
}

/** For a page that asks a router, by whichever road: the wait ends with the page. `cover` is to be drawn. */
export function useRouter(): { askRouter(request: RouterRequest): void; cover: ReactNode } {
  const { ask, cover } = useRequest();
  const leave = useRef(() => {});
  useEffect(() => () => leave.current(), []);

  const askRouter = ({ send, title, failToast, isTerse = false, done }: RouterRequest) =>
    ask({
      title,
      isPassing: true,
      send(ok, fail) {
        const timer = setTimeout(() => {
          giveUp();
          fail(appText("超时，请重试"));
        }, LIMIT);
        const giveUp = send((ran, output) => {
          clearTimeout(timer);
          const reply = ran ? parseRecord(output) : undefined;
          const result = reply?.["resultCode"];
          if (reply && (result === undefined ? isTerse : String(result) === "1")) ok(reply);
          else fail(failToast);
        });
        leave.current = () => {
          clearTimeout(timer);
          giveUp();
        };
      },
      done,
    });
  return { askRouter, cover };
}
