import { addListener } from "#app/base/events";
import { flags } from "#app/base/flags";
import type { Fields } from "#app/base/records";
import type { PipeTarget } from "../../host/pipe";
import { onForeground } from "./appState";
import { type HostSocket, openHostSocket } from "./hostSocket";
import { jsonLineReader } from "./jsonLineReader";
import { shownAlarms } from "./shownAlarms";
import { storedPushes } from "./storedPushes";

const RETRY_DELAY_MS = 5000;
/** After this time (ms), a connection is treated as established: a failed or rejected one closes earlier. */
const ESTABLISHED_MS = 1000;

/**
 * Receives the notifications for an alias until the returned function is called, also those that the phone missed while
 * it was asleep or the app closed. The service identifies a phone by its open connection: one record per line, first
 * the phone's alias with the number of its last notification, then the notifications. `onConnectionChange` is called
 * when the connection is lost or restored.
 */
export function subscribeToPush(
  service: PipeTarget,
  alias: string,
  receive: (notification: Fields) => void,
  onConnectionChange: (isConnected: boolean) => void,
): () => void {
  let socket: HostSocket | undefined;
  let timer: ReturnType<typeof setTimeout>;
  /** Number of the last notification that this tab has received, in case the stored one can't be read or is older. */
  let lastNumber: number | undefined;
  storedPushes.open(alias);

  const handleRecord = (notification: Fields) => {
    const { number, title } = notification;
    // After the main page has closed, notifications don't count as received: the service sends them again after the next
    // login.
    if (flags.__login__ === "logout") return;
    lastNumber = number ?? lastNumber;
    // The first record for a phone without a number only contains the newest one.
    if (title !== undefined) receive(notification);
    // Stored after the alarm: if the app is closed before, the service sends the notification again. But don't wait for
    // its sound: the user may have closed the alarm by then.
    if (number !== undefined) storedPushes.update(() => ({ number }));
  };

  /** Returns what is stored. Reads again if the user has closed an alarm since: it would return to the screen. */
  const readStored = async () => {
    for (;;) {
      const shown = shownAlarms.now();
      const stored = await storedPushes.read();
      if (shownAlarms.now() === shown) return stored;
    }
  };

  const connect = () => {
    clearTimeout(timer);
    socket?.close();
    let isEstablished = false;
    const connection = openHostSocket(["pipe", service], {
      open() {
        timer = setTimeout(() => {
          isEstablished = true;
          onConnectionChange(true);
        }, ESTABLISHED_MS);
      },
      message: jsonLineReader(handleRecord),
      close() {
        clearTimeout(timer);
        onConnectionChange(false);
        if (isEstablished) connect();
        else timer = setTimeout(connect, RETRY_DELAY_MS);
      },
    });
    socket = connection;
    // Since the last connection, another tab may have received notifications, and the user may have closed alarms there.
    void readStored().then((stored) => {
      if (socket !== connection) return;
      // If the phone's storage is full, it lacks the last notifications, which only this tab has then.
      if (stored && (stored.number ?? 0) >= (lastNumber ?? 0)) {
        lastNumber = stored.number;
        if (flags.__login__ !== "logout") shownAlarms.restore(stored.alarms);
      }
      connection.send(new TextEncoder().encode(`${JSON.stringify({ alias, after: lastNumber ?? null })}\n`));
    });
  };
  connect();

  // A connection that broke while the phone was asleep or changed its network still looks open.
  const stopForeground = onForeground(connect);
  const network = addListener("wifi_state_change", (state) => state !== "keepAlive" && connect());
  return () => {
    stopForeground();
    network.remove();
    clearTimeout(timer);
    socket?.close();
    socket = undefined;
  };
}
