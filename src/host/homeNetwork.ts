import { lookup } from "node:dns";
import { BlockList, isIPv4, type LookupFunction } from "node:net";
import { type NetworkInterfaceInfo, networkInterfaces } from "node:os";

/** A port that a page may reach in the home network, and also at the address `at`, which may be on this machine. */
export interface HomePort {
  to: number;
  at?: string;
}

export interface HomePorts {
  tcp: HomePort[];
  /** `from` is the local port to send from; 0 selects any free port. */
  udp: (HomePort & { from: number })[];
}

const familyOf = (address: string) => (isIPv4(address) ? "ipv4" : "ipv6");

function networks(...subnets: [network: string, bits: number][]): BlockList {
  const list = new BlockList();
  for (const [network, bits] of subnets) list.addSubnet(network, bits, familyOf(network));
  return list;
}

const privateNetworks = networks(["10.0.0.0", 8], ["172.16.0.0", 12], ["192.168.0.0", 16], ["169.254.0.0", 16]);
const nearNetworks = networks(["0.0.0.0", 8], ["127.0.0.0", 8], ["169.254.0.0", 16], ["::", 96], ["fe80::", 10]);

/** Returns the addresses of this machine, each with its network. */
export const ownAddresses = (): NetworkInterfaceInfo[] =>
  Object.values(networkInterfaces()).flatMap((addresses = []) => addresses);

/** Returns whether an address belongs to this machine, whose services may trust all local clients. */
function isOwnAddress(address: string): boolean {
  const list = new BlockList();
  for (const own of ownAddresses()) list.addAddress(own.address, familyOf(own.address));
  return list.check(address, familyOf(address));
}

/** Returns whether an address can only be in the home network. This machine's own addresses are excluded. */
export const isHomeNetworkAddress = (address: string): boolean =>
  isIPv4(address) && privateNetworks.check(address) && !isOwnAddress(address);

/** Returns whether a page may reach this port at this address. */
export const isAllowedPort = (ports: HomePort[], address: string, port: number): boolean =>
  ports.some(({ to, at }) => to === port && (address === at || isHomeNetworkAddress(address)));

/** Returns the networks of this machine, smallest first. */
const ownNetworks = (): BlockList[] =>
  ownAddresses()
    // An invalid netmask has no `cidr`.
    .flatMap(({ address, cidr }) => (cidr ? [{ address, bits: Number(cidr.split("/")[1]) }] : []))
    .toSorted((one, other) => other.bits - one.bits)
    .map(({ address, bits }) => networks([address, bits]));

/**
 * Returns whether HTTP requests of a phone must not be sent to an address: an address of this machine, a link-local
 * one, or one in another of its networks than the phone's, because that may be the network of this machine's
 * containers. `ends` are the remote and the local address of the phone's connection. The remote one has priority,
 * because a phone can connect to any address of this machine.
 */
export function isForbiddenAddress(address: string, ends: string[]): boolean {
  if (nearNetworks.check(address, familyOf(address)) || isOwnAddress(address)) return true;
  const networks = ownNetworks();
  // If networks overlap, connections use the smallest one.
  const networkOf = (one: string) => networks.find((own) => own.check(one, familyOf(one)));
  const network = networkOf(address);
  return network !== undefined && network !== ends.map(networkOf).find((one) => one);
}

/**
 * Returns a lookup function for connections. It fails if the name resolves to an address that is closed to the phone.
 */
export const createLookup =
  (ends: string[]): LookupFunction =>
  (name, options, done) =>
    lookup(name, options, (error, result, family) => {
      const addresses = typeof result === "string" ? [result] : (result ?? []).map(({ address }) => address);
      const isBlocked = addresses.some((address) => isForbiddenAddress(address, ends));
      done(error ?? (isBlocked ? new Error(`${name} leads to forbidden address`) : null), result, family);
    });
