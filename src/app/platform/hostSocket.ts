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
export function openHostSocket(door: HostEndpoint, handlers: HostSocketHandlers): HostSocket {
  const waiting: (Uint8Array<ArrayBuffer> | string)[] = [];
  let socket: WebSocket;
  let isIn = false;
  let closed = false;

  const end = (broke: boolean) => {
    if (closed) return;
    closed = true;
    handlers.close(broke);
  };
  const connect = (refused: () => void) => {
    if (closed) return;
    socket = new WebSocket(hostSocketUrl(door));
    socket.binaryType = "arraybuffer";
    socket.onopen = () => {
      isIn = true;
      for (const message of waiting.splice(0)) socket.send(message);
      if (!closed) handlers.open?.();
    };
    socket.onmessage = ({ data }) => {
      if (!closed) handlers.message(new Uint8Array(data));
    };
    socket.onclose = ({ wasClean }) => {
      if (isIn) end(!wasClean);
      else if (!closed) refused();
    };
  };
  // A restarted host rejects the page's old cookie. So get the new one, and retry once.
  const giveUp = () => end(false);
  connect(() => refreshHostCookie().then(() => connect(giveUp), giveUp));

  return {
    send(message) {
      if (!isIn) waiting.push(message);
      else if (socket.readyState === WebSocket.OPEN) socket.send(message);
      else return false;
      return !closed;
    },
    close() {
      closed = true;
      socket.close();
    },
  };
}
