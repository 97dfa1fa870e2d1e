import type { PipeTarget } from "../../host/pipe";

/** Where the page meets the host, and what it wants there: a pipe to a server, or datagrams from a port. */
export type Door = ["pipe", PipeTarget & { answersWithin?: number }] | ["udp", { port: number }];

export function doorUrl([door, wanted]: Door): string {
  const query = new URLSearchParams(Object.entries(wanted).map(([name, value]) => [name, String(value)]));
  return `${location.origin.replace("http", "ws")}/host/${door}?${query}`;
}
