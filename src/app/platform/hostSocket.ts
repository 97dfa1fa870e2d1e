import { type HostEndpoint, hostSocketUrl } from "./hostEndpoint";
import { refreshHostCookie } from "./http";

interface HostSocketHandlers {
  /** Called when the host has accepted the connection. The server behind it may still reject it. */
  open?(): void;
  message(bytes: Uint8Array): void;
  /**
   * Called when the connection ends, but not after `close` of the socket. `broke`: no side has closed the connection.
   */
  close(broke: boolean): void;
}

export interface HostSocket {
  /** Returns whether the message could be sent. Messages are queued until the host has accepted the connection. */
  send(message: Uint8Array<ArrayBuffer> | string): boolean;
  /** Closes the connection. No handler is called afterwards. */
  close(): void;
}

/** Opens a WebSocket to an endpoint of the host. */
export function openHostSocket(endpoint: HostEndpoint, handlers: HostSocketHandlers): HostSocket {
  const queue: (Uint8Array<ArrayBuffer> | string)[] = [];
  let socket: WebSocket;
  let isOpen = false;
  let isClosed = false;

  const end = (broke: boolean) => {
    if (isClosed) return;
    isClosed = true;
    handlers.close(broke);
  };
  const connect = (onRejected: () => void) => {
    if (isClosed) return;
    socket = new WebSocket(hostSocketUrl(endpoint));
    socket.binaryType = "arraybuffer";
    socket.onopen = () => {
      isOpen = true;
      for (const message of queue.splice(0)) socket.send(message);
      if (!isClosed) handlers.open?.();
    };
    socket.onmessage = ({ data }) => {
      if (!isClosed) handlers.message(new Uint8Array(data));
    };
    socket.onclose = ({ wasClean }) => {
      if (isOpen) end(!wasClean);
      else if (!isClosed) onRejected();
    };
  };
  // A restarted host rejects the page's old cookie. So get the new one, and retry once.
  const fail = () => end(false);
  connect(() => refreshHostCookie().then(() => connect(fail), fail));

  return {
    send(message) {
      if (!isOpen) queue.push(message);
      else if (socket.readyState === WebSocket.OPEN) socket.send(message);
      else return false;
      return !isClosed;
    },
    close() {
      isClosed = true;
      socket.close();
    },
  };
}
