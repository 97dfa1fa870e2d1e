import { debug } from "#app/base/debug";
import { parseRecord } from "#app/base/parseJson";
import { isId } from "#app/base/validators";
import { hostSettings } from "#app/platform/hostSettings";
import { bindUdp, type Datagram, type UdpSocket } from "#app/platform/udp";

/** A gateway's reply to a search. */
export interface DiscoveryReply {
  /** The gateway's address. */
  address: string;
  /** JSON with at least the gateway's `deviceKey`. */
  data: string;
}

interface SearchHandlers {
  onGateway(datagram: Datagram, reply: DiscoveryReply): void;
  onError(error: Error): void;
}

let socket: UdpSocket | undefined;
let handlers: SearchHandlers | undefined;

/** Returns the key of the gateway that replied, `undefined` if the reply has no valid key. */
export function gatewayKeyOf({ data }: DiscoveryReply): string | undefined {
  const key = parseRecord(data)?.["deviceKey"];
  return isId(key) ? String(key) : undefined;
}

function open({ onGateway, onError }: SearchHandlers): UdpSocket {
  return bindUdp(hostSettings.gateways!.from, {
    message(datagram) {
      const reply = { address: datagram.address, data: new TextDecoder().decode(datagram.data) };
      if (gatewayKeyOf(reply) === undefined) debug("no gateway's answer from", reply.address);
      else onGateway(datagram, reply);
    },
    error(error) {
      socket = undefined;
      onError(error);
    },
  });
}

/** Prepares a search. `onGateway` is called for each gateway that replies. */
export function initCreateSocket(onGateway: SearchHandlers["onGateway"], onError: SearchHandlers["onError"]): void {
  closeUDP();
  handlers = { onGateway, onError };
  socket = open(handlers);
}

/** Sends one search request to all gateways in the home's network. */
export function sendUDPMessage(): void {
  if (!handlers) return;
  // An error may have closed the socket.
  socket ??= open(handlers);
  const { discovery, search } = hostSettings.gateways!;
  socket.send('{"cmd":"getAllGateway"}', discovery, search);
}

export function closeUDP(): void {
  socket?.close();
  [socket, handlers] = [undefined, undefined];
}
