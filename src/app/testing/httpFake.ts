import type { HttpCall, HttpReply } from "#app/platform/http";

interface SentCall extends HttpCall {
  /** Answers with these headers; a body that isn't a text goes as JSON. */
  answer(headers?: Record<string, string>, body?: unknown): void;
  /** No reply comes. */
  break(): void;
}

/** The requests that were sent, in their order. */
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
