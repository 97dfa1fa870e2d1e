import { lookup } from "node:dns";
import { BlockList, isIPv4, type LookupFunction } from "node:net";
import { type NetworkInterfaceInfo, networkInterfaces } from "node:os";

/** A port that a page may reach on the home's network, and `at` an address of its own, which may be this machine's. */
export interface HomePort {
  to: number;
  at?: string;
}

export interface HomePorts {
  tcp: HomePort[];
  /** Datagrams go there from a port of this machine; 0 stands for any free one. */
  udp: (HomePort & { from: number })[];
}

const familyOf = (address: string) => (isIPv4(address) ? "ipv4" : "ipv6");

function networks(...rows: [network: string, bits: number][]): BlockList {
  const list = new BlockList();
  for (const [network, bits] of rows) list.addSubnet(network, bits, familyOf(network));
  return list;
}

const privateNetworks = networks(["10.0.0.0", 8], ["172.16.0.0", 12], ["192.168.0.0", 16], ["169.254.0.0", 16]);
const nearNetworks = networks(["0.0.0.0", 8], ["127.0.0.0", 8], ["169.254.0.0", 16], ["::", 96], ["fe80::", 10]);

/** The addresses of this machine, each with its network. */
export const ownAddresses = (): NetworkInterfaceInfo[] =>
  Object.values(networkInterfaces()).flatMap((addresses = []) => addresses);

/** Whether an address is one of this machine's: a service there may trust whoever calls from the same machine. */
function isOwn(address: string): boolean {
  const list = new BlockList();
  for (const own of ownAddresses()) list.addAddress(own.address, familyOf(own.address));
  return list.check(address, familyOf(address));
}

/** Whether an address can only be one of the home's own network. This machine keeps what it has to itself. */
export const isPrivate = (address: string): boolean =>
  isIPv4(address) && privateNetworks.check(address) && !isOwn(address);

/** Whether one of these ports may be reached at an address. */
export const isAllowedPort = (ports: HomePort[], address: string, port: number): boolean =>
  ports.some(({ to, at }) => to === port && (address === at || isPrivate(address)));

/** The networks of this machine, the smallest first. */
const ownNetworks = (): BlockList[] =>
  ownAddresses()
    // An invalid netmask has no `cidr`.
    .flatMap(({ address, cidr }) => (cidr ? [{ address, bits: Number(cidr.split("/")[1]) }] : []))
    .toSorted((one, other) => other.bits - one.bits)
    .map(({ address, bits }) => networks([address, bits]));

/**
 * Whether HTTP requests of a phone may not be sent to an address: one that leads to this machine or no further than its
 * cable, or into another of its networks than the phone's. Such a network may contain only this machine's containers.
 * `ends` are the addresses of the phone's connection. The phone's own comes first: it can connect to any of this machine's.
 */
export function isClosed(address: string, ends: string[]): boolean {
  if (nearNetworks.check(address, familyOf(address)) || isOwn(address)) return true;
  const networks = ownNetworks();
  // Where networks overlap, the smallest gets the connection.
  const networkOf = (one: string) => networks.find((own) => own.check(one, familyOf(one)));
  const network = networkOf(address);
  return network !== undefined && network !== ends.map(networkOf).find((one) => one);
}

/** Returns a lookup for connections that fails if the name leads to an address that is closed to the phone. */
export const lookupOpen =
  (ends: string[]): LookupFunction =>
  (name, options, done) =>
    lookup(name, options, (error, found, family) => {
      const addresses = typeof found === "string" ? [found] : (found ?? []).map(({ address }) => address);
      const isRefused = addresses.some((address) => isClosed(address, ends));
      done(error ?? (isRefused ? new Error(`${name} leads to a closed address`) : null), found, family);
    });
