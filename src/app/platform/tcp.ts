import { openHostSocket } from "./hostSocket";

export interface TcpHandlers {
  connect(): void;
  data(bytes: Uint8Array): void;
  /** The connection ended or did not come up; `broke` when neither end closed it. */
  close(broke: boolean): void;
}

export interface TcpSocket {
  /** Whether the bytes could be sent. */
  write(bytes: Uint8Array<ArrayBuffer>): boolean;
  /**
   * Sets the text that the host sends to the server when the page closes this connection, or disappears. An empty text
   * cancels that.
   */
  sendOnClose(text: string): void;
  /** Ends it, also while it is still connecting; none of its later events reaches a handler. */
  destroy(): void;
}

/** Connects to a server on the home's network. By its `name` a connection gets ports beside it (`bindUdpPortPair`). */
export function connectTcp(host: string, port: number, handlers: TcpHandlers, name = ""): TcpSocket {
  const socket = openHostSocket(["pipe", { host, port, tls: false, name }], {
    // The host says by an empty message that the connection stands.
    message: (bytes) => (bytes.length > 0 ? handlers.data(bytes) : handlers.connect()),
    close: handlers.close,
  });
  return { write: socket.send, sendOnClose: socket.send, destroy: socket.close };
}
