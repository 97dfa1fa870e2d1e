import type { DoneCallback, ResultCallback } from "#app/communication/cameras/vendorReplies";
import { appText } from "#app/translation/appText";
import { type AskOptions, useRequest } from "#app/widgets/hooks/useRequest";

/** Calls a camera's vendor, with a loading overlay until the reply. */
export function useCameraCalls() {
  const { ask, cover, isBusy } = useRequest();
  /** Reads data. `done` also gets errors, but isn't called if the page has closed. */
  const read = <T>(send: (done: ResultCallback<T>) => void, done: ResultCallback<T>) =>
    ask<{ isOk: boolean; value: T; message: string }>({
      title: appText("加载中"),
      send: (ok) => send((isOk, value, message) => ok({ isOk, value, message })),
      done: ({ isOk, value, message }) => done(isOk, value, message),
    });
  /** Changes a setting. Errors are shown even if the page has closed. */
  const write = (send: (done: DoneCallback) => void, more: Omit<AskOptions, "send">) =>
    ask({
      title: appText("正在保存"),
      send: (ok, fail) => send((isOk, message) => (isOk ? ok() : fail(message))),
      ...more,
    });
  return { ask, read, write, cover, isBusy };
}
