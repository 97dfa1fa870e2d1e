import { X509Certificate } from "node:crypto";
import { createServer as createPlainServer, type IncomingMessage, type ServerResponse } from "node:http";
import { createServer } from "node:https";
import type { Server } from "node:net";
import { hostname } from "node:os";
import { type AccessControl, cookieOf, FOR_BROWSERS, type HostServer, isForPort } from "./access";
import { homeAuthority, hostCertificate } from "./certificates";
import { createSlotPool } from "./createSlotPool";
import { ownAddresses } from "./homeNetwork";
import { listen } from "./listen";
import { pairingPage } from "./pairingPage";
import { createPhonePairing, type PhonePairing } from "./phonePairing";
import { privateFiles } from "./privateFiles";

const EVERYWHERE = "0.0.0.0";
const YEAR = 365 * 24 * 60 * 60;
const MINUTE = 60_000;
/** What a stranger may hold up, and how soon a phone that left without a word is forgotten. */
const LIMITS = {
  noDelay: true,
  handshakeTimeout: 10_000,
  headersTimeout: 10_000,
  keepAlive: true,
  keepAliveInitialDelay: 30_000,
};
const CONNECTIONS = 256;

export interface LanOptions {
  /** Where the home's authority and the paired phones are kept. */
  folder: string;
  /** Where the authority's certificate is offered over plain HTTP, for phones that don't trust this host yet. */
  certificatePort: number;
  /** Tells the owner, at the console. */
  tell(line: string): void;
}

/** Returns the addresses at which phones reach this machine, or "localhost" if there is no network. */
function phoneAddresses(): string[] {
  const outer = ownAddresses().filter(({ family, internal }) => family === "IPv4" && !internal);
  return outer.length > 0 ? outer.map(({ address }) => address) : ["localhost"];
}

/** This machine in the home's network, its addresses first. */
function ownNames(): string[] {
  const name = hostname().toLowerCase();
  return [...new Set([...phoneAddresses(), "localhost", name, `${name.split(".")[0]}.local`])];
}

/** Shares out a server's connections by address, so that no device of the home holds up the others. */
function shareConnections(server: Server): void {
  const take = createSlotPool(CONNECTIONS);
  server.on("connection", (socket) => {
    const leave = take(socket.remoteAddress);
    if (leave) socket.on("close", leave);
    else socket.destroy();
  });
}

/** Opens the app from a page of this host: after a foreign link, even by a redirect, no browser sends the strict cookie. */
function leadIn(reply: ServerResponse): void {
  const headers = { "content-type": "text/html", "cache-control": "no-store" };
  reply.writeHead(200, headers).end('<!doctype html><meta http-equiv="refresh" content="0;url=/">');
}

type Answer = (request: IncomingMessage, reply: ServerResponse) => void;

function lanAccess(address: string, port: number, phones: PhonePairing, turnAway: Answer): AccessControl {
  const cookie = `__Host-home${port}`;
  const isOwnAddress = (request: IncomingMessage) => isForPort(request, "https", port, ownNames());
  const phoneOf = (request: IncomingMessage) => {
    const secret = cookieOf(request, cookie);
    return phones.knows(secret) ? secret : undefined;
  };
  const remember = (reply: ServerResponse, secret: string) =>
    reply.setHeader("set-cookie", `${cookie}=${secret}; Max-Age=${YEAR}; Path=/; Secure; HttpOnly; SameSite=Strict`);

  /** After a foreign link it may well be a paired phone. */
  const meet: Answer = (request, reply) =>
    request.headers["sec-fetch-site"] === "cross-site" ? leadIn(reply) : turnAway(request, reply);

  async function pair(code: string, request: IncomingMessage, reply: ServerResponse): Promise<void> {
    const secret = await phones.pair(code, request.socket.remoteAddress);
    if (secret) {
      remember(reply, secret);
      leadIn(reply);
    } else {
      meet(request, reply);
    }
  }

  return {
    address,
    isOwnAddress,
    phoneOf: (request) => (isOwnAddress(request) ? phoneOf(request) : undefined),
    welcome(path, request, reply) {
      const phone = phoneOf(request);
      if (phone) {
        // A year from now, not from the pairing.
        if (path === "/") remember(reply, phone);
        return true;
      }
      const code = new URLSearchParams(request.url!.split("?")[1]).get("pair");
      if (code !== null) pair(code, request, reply).catch((error) => reply.destroy(error));
      else meet(request, reply);
      return false;
    },
  };
}

/** For a host that serves the home's network: over TLS, and phones alone that the owner let in. */
export async function lanEntrance({ folder, certificatePort, tell }: LanOptions): Promise<HostServer> {
  const files = privateFiles(folder);
  const authority = await homeAuthority(files);
  const { raw, fingerprint256 } = new X509Certificate(authority);
  const page = pairingPage(raw);

  const server = createServer(LIMITS);
  const doorstep = createPlainServer(LIMITS, (request, reply) => {
    reply.setHeaders(FOR_BROWSERS);
    page(request, reply, 200);
  });
  for (const each of [server, doorstep]) shareConnections(each);

  let shown = "";
  const prove = async () => {
    const own = await hostCertificate(files, authority, ownNames());
    if (own !== shown) server.setSecureContext({ cert: own, key: own });
    shown = own;
  };
  await prove();
  // Addresses change and certificates end while the host runs.
  const timer = setInterval(() => prove().catch((error) => tell(`Certificate: ${error.message}`)), MINUTE);
  const doorstepPort = await listen(doorstep, certificatePort, EVERYWHERE);
  server.on("close", () => {
    clearInterval(timer);
    doorstep.close();
    doorstep.closeAllConnections();
  });

  return {
    server,
    listensOn: EVERYWHERE,
    access(port) {
      // Read again with each code: the machine may have moved to another address since.
      const origins = () => phoneAddresses().map((address) => new URL(`https://${address}:${port}`).origin);
      const phones = createPhonePairing(files, (code) => {
        for (const origin of origins()) tell(`App, for one more phone within ten minutes: ${origin}/?pair=${code}`);
      });
      for (const address of phoneAddresses())
        tell(`Certificate for phones: http://${address}:${doorstepPort} (SHA-256 ${fingerprint256})`);
      phones.offer();
      return lanAccess(origins()[0], port, phones, (request, reply) => {
        phones.offer();
        page(request, reply, 403);
      });
    },
  };
}
