import type { IncomingMessage, ServerResponse } from "node:http";

const FILE = "/home-authority.crt";

const PAGE = `<!doctype html>
<html lang="zh-CN">
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1">
<title>配对 · Pairing</title>
<style>body { font: 16px/1.6 sans-serif; max-width: 36em; margin: 2em auto; padding: 0 1em }</style>
<h1>此手机尚未配对</h1>
<ol>
<li><a href="${FILE}">下载证书</a>，在手机的“设置”中搜索“CA 证书”并安装。证书指纹应与主机控制台显示的一致。
<li>打开主机控制台显示的带配对码的地址。每个配对码只能配对一部手机，十分钟内有效。
</ol>
<h1 lang="en">This phone isn't paired</h1>
<ol lang="en">
<li><a href="${FILE}">Download the certificate</a>, search the phone's settings for “CA certificate” and install it there. Its fingerprint is to be the one on the host's console.
<li>Open the address with a code that the host's console shows. A code pairs one phone, within ten minutes.
</ol>
`;

/** All that a stranger gets: how to be let in, and the certificate by which a phone knows this host. */
export const strangerPage =
  (certificate: Buffer) =>
  (request: IncomingMessage, reply: ServerResponse, status: number): void => {
    reply.setHeader("cache-control", "no-store");
    reply.setHeader("connection", "close");
    if (request.url === FILE) reply.writeHead(200, { "content-type": "application/x-x509-ca-cert" }).end(certificate);
    else reply.writeHead(status, { "content-type": "text/html; charset=utf-8" }).end(PAGE);
  };
