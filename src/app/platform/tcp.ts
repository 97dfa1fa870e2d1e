import { openHostSocket } from "./hostSocket";

export interface TcpHandlers {
  connect(): void;
  data(bytes: Uint8Array): void;
  /** Called when the connection has ended, or can't be established. `broke`: neither side has closed it. */
  close(broke: boolean): void;
}

export interface TcpSocket {
  /** Returns whether the bytes could be sent. */
  write(bytes: Uint8Array<ArrayBuffer>): boolean;
  /**
   * Sets the text that the host sends to the server when the page closes this connection, or disappears. An empty text
   * cancels that.
   */
  sendOnClose(text: string): void;
  /** Closes the connection, even while it is being established. No handler is called afterwards. */
  destroy(): void;
}

/** Connects to a server in the home network. A connection with a `name` can have UDP ports (`bindUdpPortPair`). */
export function connectTcp(host: string, port: number, handlers: TcpHandlers, name = ""): TcpSocket {
  const socket = openHostSocket(["pipe", { host, port, tls: false, name }], {
    // The host sends an empty message when the connection is established.
    message: (bytes) => (bytes.length > 0 ? handlers.data(bytes) : handlers.connect()),
    close: handlers.close,
  });
  return { write: socket.send, sendOnClose: socket.send, destroy: socket.close };
}
