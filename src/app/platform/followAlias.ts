import type { Fields } from "#app/base/records";
import type { PipeTarget } from "../../host/pipe";
import { type HostSocket, openHostSocket } from "./hostSocket";
import { recordLines } from "./recordLines";

const RETRY = 5000;
/** A service that isn't there, or doesn't want the phone, hangs up sooner (ms). */
const STEADY = 1000;

/**
 * Gets the notifications for an alias until told to stop. The service knows a phone by its open connection: one record
 * a line, first the phone's alias, then what there is to notify. A lost connection comes back by itself;
 * `tell` hears whether there is one.
 */
export function followAlias(
  service: PipeTarget,
  alias: string,
  receive: (notification: Fields) => void,
  tell: (isConnected: boolean) => void,
): () => void {
  let socket: HostSocket;
  let timer: ReturnType<typeof setTimeout>;
  const connect = () => {
    socket = openHostSocket(["pipe", service], {
      message: recordLines(receive),
      close() {
        clearTimeout(timer);
        timer = setTimeout(connect, RETRY);
        tell(false);
      },
    });
    timer = setTimeout(() => tell(true), STEADY);
    socket.send(new TextEncoder().encode(`${JSON.stringify({ alias })}\n`));
  };
  connect();
  return () => {
    clearTimeout(timer);
    socket.close();
  };
}
