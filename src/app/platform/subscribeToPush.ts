import { addListener } from "#app/base/events";
import { flags } from "#app/base/flags";
import type { Fields } from "#app/base/records";
import type { PipeTarget } from "../../host/pipe";
import { onForeground } from "./appState";
import { type HostSocket, openHostSocket } from "./hostSocket";
import { jsonLineReader } from "./jsonLineReader";
import { shownAlarms } from "./shownAlarms";
import { storedPushes } from "./storedPushes";

const RETRY = 5000;
/** After this time (ms), a connection is treated as established: a failed or rejected one closes earlier. */
const STEADY = 1000;

/**
 * Receives the notifications for an alias until the returned function is called, also those that the phone missed while
 * it was asleep or the app closed. The service identifies a phone by its open connection: one record per line, first
 * the phone's alias with the number of its last notification, then the notifications. `tell` is called when the
 * connection is lost or restored.
 */
export function subscribeToPush(
  service: PipeTarget,
  alias: string,
  receive: (notification: Fields) => Promise<void>,
  tell: (isConnected: boolean) => void,
): () => void {
  let socket: HostSocket | undefined;
  let timer: ReturnType<typeof setTimeout>;
  /** Number of the last notification that this tab has received: other tabs may have received more. */
  let last: number | undefined;
  let isStopped = false;

  const opened = storedPushes.open(alias).then(({ number, alarms }) => {
    last = number;
    if (!isStopped) shownAlarms.restore(alarms);
  });

  const hear = async ({ number, ...notification }: Fields) => {
    // After the main page has closed, notifications don't count as received: if the user has only left for the gateway
    // login, the service sends them again when the home is next opened.
    if (flags.__login__ === "logout") return;
    last = number ?? last;
    // The first record for a phone without a number only contains the newest one.
    if (notification["title"] !== undefined) await receive(notification);
    // Stored last: if the app is closed before, the service sends the notification again.
    if (number !== undefined) storedPushes.update(() => ({ number }));
  };

  const connect = () => {
    clearTimeout(timer);
    socket?.close();
    let isSteady = false;
    const own = openHostSocket(["pipe", service], {
      open() {
        timer = setTimeout(() => {
          isSteady = true;
          tell(true);
        }, STEADY);
      },
      message: jsonLineReader(hear),
      close() {
        clearTimeout(timer);
        tell(false);
        if (isSteady) connect();
        else timer = setTimeout(connect, RETRY);
      },
    });
    socket = own;
    void opened.then(() => own.send(new TextEncoder().encode(`${JSON.stringify({ alias, after: last ?? null })}\n`)));
  };
  connect();

  // A connection that broke while the phone was asleep or changed its network still looks open.
  const stopForeground = onForeground(connect);
  const network = addListener("wifi_state_change", (state) => state !== "keepAlive" && connect());
  return () => {
    isStopped = true;
    stopForeground();
    network.remove();
    clearTimeout(timer);
    socket?.close();
  };
}
