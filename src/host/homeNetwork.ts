import { BlockList, isIPv4 } from "node:net";

/** What a page may reach at any private address. */
export interface HomePorts {
  tcp: number[];
  /** Ports to send datagrams `to`, from a port of this machine; 0 stands for any free one. */
  udp: { from: number; to: number[] }[];
}

const privateNetworks = new BlockList();
for (const [network, bits] of [
  ["10.0.0.0", 8],
  ["172.16.0.0", 12],
  ["192.168.0.0", 16],
  ["169.254.0.0", 16],
  ["127.0.0.0", 8],
] as const)
  privateNetworks.addSubnet(network, bits);

/** Whether an address can only be one of the home's own network. */
export const isPrivate = (address: string): boolean => isIPv4(address) && privateNetworks.check(address);
