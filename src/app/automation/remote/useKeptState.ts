import { type ReactNode, useEffect, useState } from "react";
import type { Id } from "../../base/records";
import { getVirtualDeviceInfo } from "../../communication/requests/DeviceRequests";
import { useRequest } from "../../widgets/hooks/useRequest";

/** The state in which the cloud last left an appliance, and `unknown` until it has told; `change` when a key changed it. */
export function useKeptState<State>(
  virtualDeviceId: Id,
  read: (text: unknown) => State | undefined,
  unknown: State,
): { status: State; change(news: Partial<State>): void; cover: ReactNode } {
  const [status, setStatus] = useState(unknown);
  const { ask, cover } = useRequest();
  // biome-ignore lint/correctness/useExhaustiveDependencies: once, when it opens
  useEffect(() => {
    ask({
      title: "",
      // Without an answer the remote works all the same.
      send: (ok) => getVirtualDeviceInfo({ virtualDeviceId }, ok, () => ok({})),
      done: (reply) => setStatus(read(reply["status"]) ?? unknown),
    });
  }, []);
  return { status, change: (news) => setStatus((now) => ({ ...now, ...news })), cover };
}
