export interface HttpCall {
  method: string;
  url: string;
  headers: Record<string, string>;
  body?: string;
  /** Timeout (ms). Defaults to 30 s, at most 120 s. */
  timeout?: number;
}

export interface HttpReply {
  status: number;
  /** Returns a header of the reply. The name isn't case-sensitive. */
  header(name: string): string | undefined;
  body: string;
}

/** Gets the secret cookie that the host requires. The host changes it when it restarts. */
export const refreshHostCookie = async (): Promise<void> => void (await fetch("/", { method: "HEAD" }));

/** Sends a POST request to the host, and retries once with a new cookie. `init` is called for each attempt. */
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

/** Sends a request through the host. Calls `fail` if no complete reply arrives. */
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
