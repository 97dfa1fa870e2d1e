import type { DoneCallback, ResultCallback } from "#app/communication/cameras/vendorReplies";
import { appText } from "#app/translation/appText";
import { type AskOptions, useRequest } from "#app/widgets/hooks/useRequest";

/** Calls to a camera's maker, with a cover over the page until the answer. */
export function useCameraCalls() {
  const { ask, cover, isBusy } = useRequest();
  /** How it went matters only to who still looks. */
  const read = <T>(send: (done: ResultCallback<T>) => void, done: ResultCallback<T>) =>
    ask<{ isOk: boolean; value: T; message: string }>({
      title: appText("加载中"),
      send: (ok) => send((isOk, value, message) => ok({ isOk, value, message })),
      done: ({ isOk, value, message }) => done(isOk, value, message),
    });
  /** A refusal is told wherever one is by then. */
  const write = (send: (done: DoneCallback) => void, more: Omit<AskOptions, "send">) =>
    ask({
      title: appText("正在保存"),
      send: (ok, fail) => send((isOk, message) => (isOk ? ok() : fail(message))),
      ...more,
    });
  return { ask, read, write, cover, isBusy };
}
