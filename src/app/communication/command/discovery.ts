import { debug } from "#app/base/debug";
import { parseRecord } from "#app/base/parseJson";
import { isId } from "#app/base/validators";
import { hostSettings } from "#app/platform/hostSettings";
import { bindUdp, type Datagram, type UdpSocket } from "#app/platform/udp";

/** A gateway's answer to a search. */
export interface DiscoveryReply {
  /** Where it answered from. */
  address: string;
  /** A JSON text with at least the gateway's `deviceKey`. */
  data: string;
}

interface Seeker {
  onGateway(datagram: Datagram, reply: DiscoveryReply): void;
  onError(error: Error): void;
}

let socket: UdpSocket | undefined;
let seeker: Seeker | undefined;

/** The key of the gateway that answered; none when the answer names no gateway. */
export function gatewayKeyOf({ data }: DiscoveryReply): string | undefined {
  const key = parseRecord(data)?.["deviceKey"];
  return isId(key) ? String(key) : undefined;
}

function open({ onGateway, onError }: Seeker): UdpSocket {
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

/** Gets ready for a search: every gateway that answers is handed over. */
export function initCreateSocket(onGateway: Seeker["onGateway"], onError: Seeker["onError"]): void {
  closeUDP();
  seeker = { onGateway, onError };
  socket = open(seeker);
}

/** Asks the home's network once who is a gateway. */
export function sendUDPMessage(): void {
  if (!seeker) return;
  // After an error the next search is a new beginning.
  socket ??= open(seeker);
  const { discovery, search } = hostSettings.gateways!;
  socket.send('{"cmd":"getAllGateway"}', discovery, search);
}

export function closeUDP(): void {
  socket?.close();
  [socket, seeker] = [undefined, undefined];
}
