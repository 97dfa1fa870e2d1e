export interface HttpCall {
  method: string;
  url: string;
  headers: Record<string, string>;
  body?: string;
  /** Longest wait in milliseconds; the host's own limit is 30 s. */
  timeout?: number;
}

export interface HttpReply {
  status: number;
  /** A reply header by its name, whatever its case. */
  header(name: string): string | undefined;
  body: string;
}

/** The host lets in whoever has the secret that comes with the page. One that was started anew has a new secret. */
export const refreshHostCookie = async (): Promise<void> => void (await fetch("/", { method: "HEAD" }));

/** Posts to one of the host's own paths; `init` is asked anew for each try. */
export async function postToHost(path: string, init: () => RequestInit): Promise<Response> {
  const send = () => fetch(path, { method: "POST", ...init() });
  let reply = await send();
  if (reply.status === 403) {
    await refreshHostCookie();
    reply = await send();
  }
  if (!reply.ok) throw new Error(`host: ${reply.status}`);
  return reply;
}

/** Sends one call through the host. `fail` means that no whole reply came. */
export function httpRequest(call: HttpCall, ok: (reply: HttpReply) => void, fail: () => void): void {
  const { body, ...order } = call;
  const exchange = async (): Promise<HttpReply> => {
    const reply = await postToHost("/host/http", () => ({
      headers: { "x-order": encodeURIComponent(JSON.stringify(order)) },
      body,
      signal: AbortSignal.timeout((call.timeout ?? 30_000) + 2_000),
    }));
    const headers = JSON.parse(decodeURIComponent(reply.headers.get("x-reply-headers") ?? "{}"));
    return {
      status: Number(reply.headers.get("x-reply-status")),
      header: (name) => headers[name.toLowerCase()]?.toString(),
      body: await reply.text(),
    };
  };
  exchange().then(ok, fail);
}
