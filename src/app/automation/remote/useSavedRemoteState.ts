import { useEffect, useState } from "react";
import type { Id } from "#app/base/records";
import { getVirtualDeviceInfo } from "#app/communication/requests/DeviceRequests";
import { useIsMounted } from "#app/widgets/hooks/useIsMounted";

/** The state in which the cloud last left an appliance, and `unknown` until it has told; `change` when a key changed it. */
export function useSavedRemoteState<State>(
  virtualDeviceId: Id,
  read: (text: unknown) => State | undefined,
  unknown: State,
): { status: State; change(news: Partial<State>): void } {
  const [status, setStatus] = useState<State>();
  const isOpen = useIsMounted();
  useEffect(() => {
    getVirtualDeviceInfo(
      { virtualDeviceId },
      // A key that was pressed meanwhile knows better.
      (reply) => isOpen.current && setStatus((pressed) => pressed ?? read(reply.status)),
      // Without an answer the remote works all the same.
      () => {},
    );
  }, [virtualDeviceId, read, isOpen]);
  return { status: status ?? unknown, change: (news) => setStatus((now) => ({ ...(now ?? unknown), ...news })) };
}
