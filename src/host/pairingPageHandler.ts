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
<li><a href="${FILE}">下载证书</a>并安装。证书指纹应与主机控制台显示的一致。
<ul>
<li>Android：在手机的“设置”中搜索“CA 证书”，在那里安装。
<li>iPhone：用 Safari 打开本页并下载。在“设置”的“通用”>“VPN与设备管理”中安装描述文件，再在“通用”>“关于本机”>“证书信任设置”中启用该证书。
</ul>
<li>打开主机控制台显示的带配对码的地址；如有多个，请选择 IP 地址与本页相同的一个。每个配对码只能配对一部手机，十分钟内有效。
</ol>
<h1 lang="en">This phone isn't paired</h1>
<ol lang="en">
<li><a href="${FILE}">Download the certificate</a> and install it. Its fingerprint must be the one on the host's console.
<ul>
<li>Android: search the phone's settings for “CA certificate” and install it there.
<li>iPhone: download it with Safari. In the settings, install the profile under General, VPN &amp; Device Management. Then switch the certificate on under General, About, Certificate Trust Settings.
</ul>
<li>Open the address with a code that the host's console shows. If there are several, take the one with this page's IP address. A code pairs one phone, within ten minutes.
</ol>
`;

/** Serves unpaired clients: instructions for pairing, and the certificate that a phone needs to trust this host. */
export const pairingPageHandler =
  (certificate: Buffer) =>
  (request: IncomingMessage, reply: ServerResponse, status: number): void => {
    reply.setHeader("cache-control", "no-store");
    reply.setHeader("connection", "close");
    if (request.url === FILE) reply.writeHead(200, { "content-type": "application/x-x509-ca-cert" }).end(certificate);
    else reply.writeHead(status, { "content-type": "text/html; charset=utf-8" }).end(PAGE);
  };
