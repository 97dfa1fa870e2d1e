export interface PipeTarget {
  host: string;
  port: number;
  tls: boolean;
}

/** Where the host joins a WebSocket to a server, if that is a configured one. */
export function pipeUrl({ host, port, tls }: PipeTarget): string {
  const query = new URLSearchParams({ host, port: String(port), tls: String(tls) });
  return `${location.origin.replace("http", "ws")}/host/pipe?${query}`;
}
