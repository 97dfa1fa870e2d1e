import type { PipeTarget } from "../../host/pipe";

/** An endpoint of the host, with its parameters: a connection to a server, a UDP port pair for one, or a UDP port. */
export type HostEndpoint =
  | ["pipe", PipeTarget & { answersWithin?: number; name?: string }]
  | ["pair", { pipe: string }]
  | ["udp", { port: number }];

export function hostSocketUrl([endpoint, parameters]: HostEndpoint): string {
  const query = new URLSearchParams(Object.entries(parameters).map(([name, value]) => [name, String(value)]));
  return `${location.origin.replace("http", "ws")}/host/${endpoint}?${query}`;
}
