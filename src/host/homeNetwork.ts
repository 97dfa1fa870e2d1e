import { lookup } from "node:dns";
import { BlockList, isIPv4, type LookupFunction } from "node:net";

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

function networks(...rows: [network: string, bits: number][]): BlockList {
  const list = new BlockList();
  for (const [network, bits] of rows) list.addSubnet(network, bits, isIPv4(network) ? "ipv4" : "ipv6");
  return list;
}

const privateNetworks = networks(["10.0.0.0", 8], ["172.16.0.0", 12], ["192.168.0.0", 16], ["169.254.0.0", 16]);
const nearNetworks = networks(["0.0.0.0", 8], ["127.0.0.0", 8], ["169.254.0.0", 16], ["::", 96], ["fe80::", 10]);

/** Whether an address can only be one of the home's own network. This machine keeps what it has to itself. */
export const isPrivate = (address: string): boolean => isIPv4(address) && privateNetworks.check(address);

/** Whether one of these ports may be reached at an address. */
export const isOpen = (ports: HomePort[], address: string, port: number): boolean =>
  ports.some(({ to, at }) => to === port && (address === at || isPrivate(address)));

/** Whether an address leads to this machine itself, or no further than its own cable. */
export const isNear = (address: string): boolean => nearNetworks.check(address, isIPv4(address) ? "ipv4" : "ipv6");

/** Looks up a name for a connection; one that leads near leads nowhere. */
export const lookupFar: LookupFunction = (name, options, done) =>
  lookup(name, options, (error, found, family) => {
    const addresses = typeof found === "string" ? [found] : (found ?? []).map(({ address }) => address);
    done(error ?? (addresses.some(isNear) ? new Error(`${name} leads to this machine`) : null), found, family);
  });
