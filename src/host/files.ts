import { createHash } from "node:crypto";
import { readdirSync, readFileSync, statSync } from "node:fs";
import type { IncomingMessage, ServerResponse } from "node:http";
import { extname, join, relative, sep } from "node:path";
import { brotliCompressSync, constants } from "node:zlib";

const TYPES: Record<string, string> = {
  ".html": "text/html; charset=utf-8",
  ".js": "text/javascript; charset=utf-8",
  ".css": "text/css; charset=utf-8",
  ".svg": "image/svg+xml",
  ".json": "application/json",
  ".webmanifest": "application/manifest+json",
  ".wasm": "application/wasm",
  ".png": "image/png",
};

interface PageFile {
  type: string;
  plain: Buffer;
  compressed: Buffer;
  tag: string;
}

function pageFile(name: string, plain: Buffer): PageFile {
  // A higher quality makes files only 1 percent smaller, and delays the start by seconds.
  const compressed = brotliCompressSync(plain, { params: { [constants.BROTLI_PARAM_QUALITY]: 6 } });
  const tag = `"${createHash("sha256").update(plain).digest("base64url").slice(0, 22)}"`;
  return { type: TYPES[extname(name)] ?? "application/octet-stream", plain, compressed, tag };
}

function* filesBelow(folder: string): Generator<string> {
  for (const name of readdirSync(folder)) {
    const path = join(folder, name);
    if (statSync(path).isDirectory()) yield* filesBelow(path);
    else yield path;
  }
}

/** Serves the built page from memory, so that requests can only reach files that existed at start. */
export function pageFileHandler(folder: string, settings: unknown) {
  const files = new Map<string, PageFile>();
  for (const path of filesBelow(folder)) {
    const name = `/${relative(folder, path).split(sep).join("/")}`.replace("/index.html", "/");
    let content = readFileSync(path);
    if (name === "/") {
      const json = JSON.stringify(settings).replaceAll("<", "\\u003c");
      content = Buffer.from(content.toString().replace('id="settings">{}', () => `id="settings">${json}`));
    }
    files.set(name, pageFile(path, content));
  }

  return (path: string, incoming: IncomingMessage, outgoing: ServerResponse): void => {
    const file = files.get(path);
    if (!file) {
      outgoing.writeHead(404).end();
      return;
    }
    outgoing.setHeader("etag", file.tag);
    // "no-cache" isn't enough for the page itself: a browser that restores a tab would show the old page without asking.
    const caching = path === "/" ? "no-store" : "no-cache";
    outgoing.setHeader("cache-control", path.startsWith("/assets/") ? "max-age=31536000, immutable" : caching);
    if (incoming.headers["if-none-match"] === file.tag) {
      outgoing.writeHead(304).end();
      return;
    }
    const acceptsBrotli = String(incoming.headers["accept-encoding"]).includes("br");
    if (acceptsBrotli) outgoing.setHeader("content-encoding", "br");
    outgoing.writeHead(200, { "content-type": file.type }).end(acceptsBrotli ? file.compressed : file.plain);
  };
}
