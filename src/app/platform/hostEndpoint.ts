import type { PipeTarget } from "../../host/pipe";

/** Where the page meets the host, and what it wants there: a pipe to a server, ports beside one, or datagrams from a port. */
export type HostEndpoint =
  | ["pipe", PipeTarget & { answersWithin?: number; name?: string }]
  | ["pair", { pipe: string }]
  | ["udp", { port: number }];

export function hostSocketUrl([door, wanted]: HostEndpoint): string {
  const query = new URLSearchParams(Object.entries(wanted).map(([name, value]) => [name, String(value)]));
  return `${location.origin.replace("http", "ws")}/host/${door}?${query}`;
}
