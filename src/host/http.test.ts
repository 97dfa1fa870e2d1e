import { once } from "node:events";
import { mkdtempSync, writeFileSync } from "node:fs";
import { createServer, type RequestListener } from "node:http";
import { createServer as createTls } from "node:https";
import type { AddressInfo } from "node:net";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { afterAll, beforeAll, expect, test, vi } from "vitest";
import { Line } from "../../test/Line";
import { homeAuthority, hostCertificate } from "./certificates";
import { type RunningHost, startHost } from "./host";

const unkept = { read: () => "", write() {} };
const own = await hostCertificate(unkept, await homeAuthority(unkept), ["127.0.0.1"]);
const heard: string[] = [];
const hear: RequestListener = ({ url }, reply) => {
  heard.push(url!);
  reply.end("{}");
};
// Like a real cloud's, its connections stay open between requests.
const options = { keepAliveTimeout: 75_000 };
const servers = {
  http: createServer(options, hear),
  https: createTls({ ...options, cert: own, key: own }, hear),
};
const line = new Line();
let host: RunningHost;
let cookie: string;

beforeAll(async () => {
  // The authority is known to nobody here.
  vi.stubEnv("NODE_TLS_REJECT_UNAUTHORIZED", "0");
  for (const server of Object.values(servers)) await once(server.listen(0, "127.0.0.1"), "listening");
  const page = mkdtempSync(join(tmpdir(), "page-"));
  writeFileSync(join(page, "index.html"), "");
  host = await startHost({ port: 0, page, settings: {}, pipes: [] });
  cookie = (await fetch(host.address)).headers.get("set-cookie")!.split(";")[0];
});
afterAll(async () => {
  vi.unstubAllEnvs();
  await host.close();
  for (const one of [line, ...Object.values(servers)]) one.close();
});

test.each(["http", "https"] as const)(
  "what the cloud didn't answer in time never gets there, over %s",
  async (kind) => {
    heard.length = 0;
    const port = await line.to((servers[kind].address() as AddressInfo).port);
    const ask = async (path: string, timeout: number) => {
      const order = { method: "POST", url: `${kind}://127.0.0.1:${port}${path}`, headers: {}, timeout };
      const headers = { cookie, "x-order": encodeURIComponent(JSON.stringify(order)) };
      return (await fetch(`${host.address}/host/http`, { method: "POST", headers })).status;
    };
    expect(await ask("/first", 5000)).toBe(200);
    line.silence();
    expect(await ask("/late", 300)).toBe(502);
    line.restore();
    expect(await ask("/next", 5000)).toBe(200);
    expect(heard).toEqual(["/first", "/next"]);
  },
);
