import { createServer } from "node:http";
import type { AddressInfo } from "node:net";
import { isRecord, parseJson } from "../app/base/parseJson";
import type { Fields } from "../app/base/records";

export interface Call {
  method: string;
  path: string;
  headers: Record<string, string>;
  /** The record sent, an empty one when there was no body, nothing when it was no record. */
  body?: Fields;
}

export interface Answer {
  status?: number;
  headers?: Record<string, string>;
  body?: unknown;
}

export interface Service {
  port: number;
  close(): Promise<void>;
}

const MAX_BODY = 8 << 20;

/** A JSON service on this machine alone. A call that gets no answer is left waiting. */
export async function serve(port: number, answer: (call: Call) => Answer | undefined | Promise<Answer>) {
  const server = createServer(async (request, response) => {
    const chunks: Buffer[] = [];
    let size = 0;
    request.on("error", () => {});
    request.on("data", (chunk: Buffer) => {
      size += chunk.length;
      if (size > MAX_BODY) request.destroy();
      else chunks.push(chunk);
    });
    request.on("end", async () => {
      const text = Buffer.concat(chunks).toString();
      const body = text === "" ? {} : parseJson(text);
      const call: Call = {
        method: request.method ?? "",
        path: (request.url ?? "").split("?")[0],
        headers: Object.fromEntries(Object.entries(request.headers).map(([name, value]) => [name, String(value)])),
        ...(isRecord(body) && { body }),
      };
      let reply: Answer | undefined;
      try {
        reply = await answer(call);
      } catch (error) {
        console.error(`Demo home, ${call.path}:`, error);
        reply = { status: 500, body: "this call broke the demo home" };
      }
      if (!reply) return;
      const json = reply.body === undefined ? "" : JSON.stringify(reply.body);
      response
        .writeHead(reply.status ?? 200, { "content-type": "application/json; charset=utf-8", ...reply.headers })
        .end(json);
    });
  });
  await new Promise<void>((done, fail) => server.once("error", fail).listen(port, "127.0.0.1", done));
  const close = () =>
    new Promise<void>((done) => {
      server.close(() => done());
      server.closeAllConnections();
    });
  return { port: (server.address() as AddressInfo).port, close } satisfies Service;
}
