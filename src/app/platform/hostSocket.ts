import { renewSecret } from "./http";

interface HostSocketHandlers {
  message(bytes: Uint8Array): void;
  /** It ended without being closed from here. */
  close(): void;
}

export interface HostSocket {
  /** Whether the bytes could still be sent; they wait while the host is being reached. */
  send(bytes: Uint8Array<ArrayBuffer>): boolean;
  /** Ends it; none of its later events reaches a handler. */
  close(): void;
}

/** A WebSocket to one of the host's doors. */
export function openHostSocket(door: string, wanted: Record<string, string>, handlers: HostSocketHandlers): HostSocket {
  const url = `${location.origin.replace("http", "ws")}/host/${door}?${new URLSearchParams(wanted)}`;
  const waiting: Uint8Array<ArrayBuffer>[] = [];
  let socket: WebSocket;
  let closed = false;

  const end = () => {
    if (closed) return;
    closed = true;
    handlers.close();
  };
  const connect = (refused: () => void) => {
    if (closed) return;
    const own = new WebSocket(url);
    let isIn = false;
    own.binaryType = "arraybuffer";
    own.onopen = () => {
      isIn = true;
      for (const bytes of waiting.splice(0)) own.send(bytes);
    };
    own.onmessage = ({ data }) => {
      if (!closed) handlers.message(new Uint8Array(data));
    };
    own.onclose = () => (isIn ? end() : refused());
    socket = own;
  };
  // A host that was started anew knows the page no more, until it has the new secret.
  connect(() => renewSecret().then(() => connect(end), end));

  return {
    send(bytes) {
      if (closed || socket.readyState > WebSocket.OPEN) return false;
      if (socket.readyState === WebSocket.OPEN) socket.send(bytes);
      else waiting.push(bytes);
      return true;
    },
    close() {
      closed = true;
      socket.close();
    },
  };
}
