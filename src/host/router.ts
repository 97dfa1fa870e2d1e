import type { IncomingMessage, ServerResponse } from "node:http";
import { createSlotPool } from "./createSlotPool";
import { quoteForShell } from "./quoteForShell";
import { type RouterLogin, routerCommandRunner } from "./routerCommandRunner";

/** Maximum size of a request (bytes), and number of connections to the router for all phones. */
const BODY_LIMIT = 16 * 1024;
const MAX_CONNECTIONS = 8;

/** The only commands that pages can run on the router. */
export interface RouterCommands {
  read: string;
  /** The command gets the options in this order, each as `--name=value`. */
  save: { command: string; options: string[] };
}

export interface RouterAccess extends RouterLogin {
  commands: RouterCommands;
}

async function readBody(incoming: IncomingMessage): Promise<unknown> {
  const chunks: Buffer[] = [];
  let size = 0;
  for await (const chunk of incoming) {
    size += chunk.length;
    if (size > BODY_LIMIT) return undefined;
    chunks.push(chunk);
  }
  try {
    return JSON.parse(Buffer.concat(chunks).toString());
  } catch {
    return undefined;
  }
}

/** Returns the shell command for a page's request, `undefined` if the request is invalid. */
export function commandFor({ read, save }: RouterCommands, request: unknown): string | undefined {
  const { order, values } = Object(request);
  if (order === "read") return read;
  if (order !== "save" || typeof values !== "object" || values === null) return undefined;
  if (!Object.keys(values).every((name) => save.options.includes(name))) return undefined;
  const words = [save.command];
  for (const name of save.options.filter((option) => Object.hasOwn(values, option))) {
    const word = typeof values[name] === "string" ? quoteForShell(values[name]) : undefined;
    if (word === undefined) return undefined;
    words.push(`--${name}=${word}`);
  }
  return words.length > 1 ? words.join(" ") : undefined;
}

/** Runs a page's request on the router. Replies whether the command has run, and its output. */
export function routerEndpoint({ commands, ...login }: RouterAccess, folder?: string) {
  const run = routerCommandRunner(login, folder);
  const takeSlot = createSlotPool(MAX_CONNECTIONS);

  return async (incoming: IncomingMessage, outgoing: ServerResponse, phone: string): Promise<void> => {
    const reject = (status: number) => void outgoing.writeHead(status, { connection: "close" }).end();
    const request = await readBody(incoming).catch(() => undefined);
    if (outgoing.destroyed) return;
    const command = commandFor(commands, request);
    if (!command) return reject(400);
    const release = takeSlot(phone);
    if (!release) return reject(503);
    const abort = run(command, (ran, output) => {
      outgoing.writeHead(200, { "content-type": "application/json", "cache-control": "no-store" });
      outgoing.end(JSON.stringify({ ran, output }));
    });
    outgoing.on("close", () => {
      release();
      abort();
    });
  };
}
