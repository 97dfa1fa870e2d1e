import { useEffect, useState } from "react";
import type { Id } from "#app/base/records";
import { getVirtualDeviceInfo } from "#app/communication/requests/DeviceRequests";
import { useIsMounted } from "#app/widgets/hooks/useIsMounted";

/**
 * Returns the last state of an appliance that the cloud has saved, and `unknown` until it was loaded. Call `change`
 * when a button has changed the state.
 */
export function useSavedRemoteState<State>(
  virtualDeviceId: Id,
  read: (text: unknown) => State | undefined,
  unknown: State,
): { status: State; change(changes: Partial<State>): void } {
  const [status, setStatus] = useState<State>();
  const isOpen = useIsMounted();
  useEffect(() => {
    getVirtualDeviceInfo(
      { virtualDeviceId },
      // A button that was pressed while the request was pending has set a newer state.
      (reply) => isOpen.current && setStatus((pressed) => pressed ?? read(reply.status)),
      // Ignore errors: the remote also works without the saved state.
      () => {},
    );
  }, [virtualDeviceId, read, isOpen]);
  return { status: status ?? unknown, change: (changes) => setStatus((now) => ({ ...(now ?? unknown), ...changes })) };
}
