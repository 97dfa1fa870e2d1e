import { openHostSocket } from "./hostSocket";

export interface Datagram {
  /** The sender's IPv4 address. */
  address: string;
  port: number;
  data: Uint8Array;
}

interface UdpHandlers {
  message(datagram: Datagram): void;
  /** Called if the port is in use, or if there is no network. The socket is closed then. */
  error(error: Error): void;
}

export interface UdpSocket {
  send(data: string | Uint8Array, port: number, address: string): void;
  close(): void;
}

/** Each message starts with the address (4 bytes) and port (2 bytes) of the peer, followed by the datagram's data. */
const HEADER_LENGTH = 6;

/** Binds a port on all addresses of the host; 0 selects any free port. */
export function bindUdp(port: number, handlers: UdpHandlers): UdpSocket {
  const socket = openHostSocket(["udp", { port }], {
    message(bytes) {
      const port = new DataView(bytes.buffer).getUint16(4);
      handlers.message({ address: bytes.subarray(0, 4).join("."), port, data: bytes.subarray(HEADER_LENGTH) });
    },
    close: () => handlers.error(new Error("the socket was closed")),
  });
  return {
    send(content, port, address) {
      const data = typeof content === "string" ? new TextEncoder().encode(content) : content;
      const message = new Uint8Array(HEADER_LENGTH + data.length);
      message.set(address.split(".").map(Number));
      new DataView(message.buffer).setUint16(4, port);
      message.set(data, HEADER_LENGTH);
      socket.send(message);
    },
    close: socket.close,
  };
}
