import { X509Certificate } from "node:crypto";
import { createServer as createPlainServer, type IncomingMessage, type ServerResponse } from "node:http";
import { createServer } from "node:https";
import type { Server } from "node:net";
import { hostname } from "node:os";
import { type AccessControl, cookieOf, type HostServer, isSameOriginRequest, SECURITY_HEADERS } from "./access";
import { homeAuthority, hostCertificate, permittedNames } from "./certificates";
import { createSlotPool } from "./createSlotPool";
import { ownAddresses } from "./homeNetwork";
import { listen } from "./listen";
import { pairingPageHandler } from "./pairingPageHandler";
import { createPhonePairing, type PhonePairing } from "./phonePairing";
import { openPrivateFiles } from "./privateFiles";

const ALL_ADDRESSES = "0.0.0.0";
const YEAR = 365 * 24 * 60 * 60;
const MINUTE = 60_000;
/** Timeouts for slow clients, and the idle time before a check whether the client still responds (ms). */
const LIMITS = {
  noDelay: true,
  handshakeTimeout: 10_000,
  headersTimeout: 10_000,
  keepAlive: true,
  keepAliveInitialDelay: 30_000,
};
const MAX_CONNECTIONS = 256;

export interface LanOptions {
  /** Folder that stores the home's certificate authority and the paired phones. */
  folder: string;
  /** Port that offers the authority's certificate over plain HTTP, for phones that don't trust this host yet. */
  certificatePort: number;
  /** Prints a line for the owner on the console. */
  log(line: string): void;
}

/** Returns the addresses at which phones reach this machine, or "localhost" if there is no network. */
function phoneAddresses(): string[] {
  const outer = ownAddresses().filter(({ family, internal }) => family === "IPv4" && !internal);
  return outer.length > 0 ? outer.map(({ address }) => address) : ["localhost"];
}

/** Returns the addresses and names of this machine in the home network, addresses first. */
function ownNames(): string[] {
  const name = hostname().toLowerCase();
  return [...new Set([...phoneAddresses(), "localhost", name, `${name.split(".")[0]}.local`])];
}

/** Shares a server's connections between the clients' addresses, so that no device can block the others. */
function shareConnections(server: Server): void {
  const takeSlot = createSlotPool(MAX_CONNECTIONS);
  server.on("connection", (socket) => {
    const release = takeSlot(socket.remoteAddress);
    if (release) socket.on("close", release);
    else socket.destroy();
  });
}

/**
 * Replies with a page that opens the app. After a link from another site, browsers omit the cookie, even on a redirect.
 */
function openApp(reply: ServerResponse): void {
  const headers = { "content-type": "text/html", "cache-control": "no-store" };
  reply.writeHead(200, headers).end('<!doctype html><meta http-equiv="refresh" content="0;url=/">');
}

type Handler = (request: IncomingMessage, reply: ServerResponse) => void;

function lanAccess(address: string, port: number, phones: PhonePairing, rejectClient: Handler): AccessControl {
  const cookie = `__Host-home${port}`;
  const isForThisHost = (request: IncomingMessage) => isSameOriginRequest(request, "https", port, ownNames());
  const phoneOf = (request: IncomingMessage) => {
    const secret = cookieOf(request, cookie);
    return phones.isPaired(secret) ? secret : undefined;
  };
  const setCookie = (reply: ServerResponse, secret: string) =>
    reply.setHeader("set-cookie", `${cookie}=${secret}; Max-Age=${YEAR}; Path=/; Secure; HttpOnly; SameSite=Strict`);

  /** A request after a link from another site has no cookie, but may come from a paired phone. */
  const handleUnpaired: Handler = (request, reply) =>
    request.headers["sec-fetch-site"] === "cross-site" ? openApp(reply) : rejectClient(request, reply);

  async function pair(code: string, request: IncomingMessage, reply: ServerResponse): Promise<void> {
    const secret = await phones.pair(code, request.socket.remoteAddress);
    if (secret) {
      setCookie(reply, secret);
      openApp(reply);
    } else {
      handleUnpaired(request, reply);
    }
  }

  return {
    address,
    isForThisHost,
    phoneOf: (request) => (isForThisHost(request) ? phoneOf(request) : undefined),
    authorize(path, request, reply) {
      const phone = phoneOf(request);
      if (phone) {
        // Extends the cookie, which would otherwise expire a year after the pairing.
        if (path === "/") setCookie(reply, phone);
        return true;
      }
      const code = new URLSearchParams(request.url!.split("?")[1]).get("pair");
      if (code !== null) pair(code, request, reply).catch((error) => reply.destroy(error));
      else handleUnpaired(request, reply);
      return false;
    },
  };
}

/**
 * Creates the server for a host that serves the home network, over TLS and only for phones that the owner has paired.
 */
export async function createLanServer({ folder, certificatePort, log }: LanOptions): Promise<HostServer> {
  const files = openPrivateFiles(folder);
  const authority = await homeAuthority(files);
  const { raw, fingerprint256 } = new X509Certificate(authority);
  const servePairingPage = pairingPageHandler(raw);

  const server = createServer(LIMITS);
  const certificateServer = createPlainServer(LIMITS, (request, reply) => {
    reply.setHeaders(SECURITY_HEADERS);
    servePairingPage(request, reply, 200);
  });
  for (const each of [server, certificateServer]) shareConnections(each);

  let currentCertificate = "";
  const updateCertificate = async () => {
    const certificate = await hostCertificate(files, authority, permittedNames(authority, ownNames()));
    if (certificate !== currentCertificate) server.setSecureContext({ cert: certificate, key: certificate });
    currentCertificate = certificate;
  };
  await updateCertificate();
  // Addresses may change and certificates expire while the host runs.
  const timer = setInterval(() => updateCertificate().catch((error) => log(`Certificate: ${error.message}`)), MINUTE);
  const boundCertificatePort = await listen(certificateServer, certificatePort, ALL_ADDRESSES);
  server.on("close", () => {
    clearInterval(timer);
    certificateServer.close();
    certificateServer.closeAllConnections();
  });

  return {
    server,
    listensOn: ALL_ADDRESSES,
    access(port) {
      // Read the addresses again for each code, because they may have changed.
      const origins = () => phoneAddresses().map((address) => new URL(`https://${address}:${port}`).origin);
      const phones = createPhonePairing(files, (code) => {
        for (const origin of origins()) log(`App, for one more phone within ten minutes: ${origin}/?pair=${code}`);
      });
      for (const address of phoneAddresses())
        log(`Certificate for phones: http://${address}:${boundCertificatePort} (SHA-256 ${fingerprint256})`);
      phones.showCode();
      return lanAccess(origins()[0], port, phones, (request, reply) => {
        phones.showCode();
        servePairingPage(request, reply, 403);
      });
    },
  };
}
