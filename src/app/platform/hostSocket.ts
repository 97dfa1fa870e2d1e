import { type HostEndpoint, hostSocketUrl } from "./hostEndpoint";
import { refreshHostCookie } from "./http";

interface HostSocketHandlers {
  /** Called when the host has accepted the connection; the server behind it may still refuse. */
  open?(): void;
  message(bytes: Uint8Array): void;
  /** It ended without being closed from here; `broke` when nobody closed it at all. */
  close(broke: boolean): void;
}

export interface HostSocket {
  /** Whether the message could still be sent; it waits while the host is being reached. */
  send(message: Uint8Array<ArrayBuffer> | string): boolean;
  /** Ends it; none of its later events reaches a handler. */
  close(): void;
}

/** A WebSocket to one of the host's doors. */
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
  // A host that was started anew doesn't know the page until that has the new secret.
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
