import type { HttpCall, HttpReply } from "#app/platform/http";

interface SentCall extends HttpCall {
  /** Replies with these headers. A body that isn't a string is sent as JSON. */
  answer(headers?: Record<string, string>, body?: unknown): void;
  /** Fails the request, as if no reply arrived. */
  break(): void;
}

/** The sent requests, oldest first. */
export const sent: SentCall[] = [];

/** Replaces `httpRequest` of the module `platform/http`. */
export function httpRequest(call: HttpCall, ok: (reply: HttpReply) => void, fail: () => void): void {
  sent.push({
    ...call,
    answer(headers = { resultcode: "0" }, body = "") {
      const lower = Object.fromEntries(Object.entries(headers).map(([name, value]) => [name.toLowerCase(), value]));
      const text = typeof body === "string" ? body : JSON.stringify(body);
      ok({ status: 200, header: (name) => lower[name.toLowerCase()], body: text });
    },
    break: fail,
  });
}
