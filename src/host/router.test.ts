import { execFileSync } from "node:child_process";
import { mkdtempSync, readdirSync, rmSync, writeFileSync } from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";
import ssh2, { type Connection, type ServerConfig } from "ssh2";
import { afterAll, afterEach, beforeAll, beforeEach, expect, onTestFinished, test, vi } from "vitest";
import { startCommandLine } from "../demo/router/commandLine";
import { type RunningHost, startHost } from "./host";
import { listen } from "./listen";
import { openPrivateFiles, type PrivateFiles } from "./privateFiles";
import { commandFor } from "./router";
import { type RouterLogin, routerCommandRunner } from "./routerCommandRunner";

const commands = { read: "rapid -g", save: { command: "rapid -s", options: ["adsl", "wifiName", "wifiPW"] } };
const page = mkdtempSync(join(tmpdir(), "page-"));
const folder = join(page, "keys");
const password = "only the host's";

/** Command lines that the router has run, split into words. */
let received: string[][] = [];
let isSilent = false;
const start = (port: number, files?: PrivateFiles) =>
  startCommandLine(port, {
    password,
    files,
    run(words, print) {
      received.push(words);
      if (!isSilent) print("灯");
    },
  });

let router: Awaited<ReturnType<typeof start>>;
let host: RunningHost;
let cookie: string;
const logged = vi.spyOn(console, "error").mockImplementation(() => {});

beforeAll(async () => {
  writeFileSync(join(page, "index.html"), "");
  router = await start(0);
  await open(password);
});
const open = async (own: string) => {
  await host?.close();
  const login = { address: "127.0.0.1", port: router.port, user: "root", password: own };
  host = await startHost({ port: 0, page, settings: {}, pipes: [], folder, router: { ...login, commands } });
  cookie = (await fetch(host.address)).headers.get("set-cookie")!.split(";")[0];
};
beforeEach(() => {
  received = [];
  logged.mockClear();
});
afterEach(() => {
  isSilent = false;
});
afterAll(async () => {
  await host.close();
  await router.close();
});

const ask = (body: unknown, more: RequestInit = {}) =>
  fetch(`${host.address}/host/router`, { method: "POST", headers: { cookie }, body: JSON.stringify(body), ...more });
const FAILED = { ran: false, output: "" };

const nasty = [
  "two words",
  "it's",
  "'; reboot; '",
  '"quoted" \\',
  "$(reboot) `reboot` $HOME",
  "a && b | c > d",
  "line\nline",
  "* ? [a] ~ # !",
  "--adsl=2",
  "",
  "客厅",
];

test.each(nasty)("%j reaches the router's program as one argument", async (value) => {
  const values = { adsl: "0", wifiName: value, wifiPW: value };
  expect(await (await ask({ order: "save", values })).json()).toEqual({ ran: true, output: "灯\n" });
  const words = ["-s", "--adsl=0", `--wifiName=${value}`, `--wifiPW=${value}`];
  expect(received).toEqual([["rapid", ...words]]);
  // A real shell splits the command in the same way.
  const line = commandFor(commands, { order: "save", values })!.replace("rapid", "printf '%s\\0'");
  expect(execFileSync("sh", ["-c", line]).toString()).toBe(`${words.join("\0")}\0`);
});

test.each<[string, unknown]>([
  ["an unknown request", { order: "reboot" }],
  ["the name of an inherited property", { order: "constructor" }],
  ["an unknown option", { order: "save", values: { adsl: "0", "x;reboot": "" } }],
  ["a value that isn't a string", { order: "save", values: { adsl: 0 } }],
  ["a value with a NUL character", { order: "save", values: { wifiName: "a\0b" } }],
  ["a request to save without options", { order: "save", values: {} }],
  ["a request to save without values", { order: "save" }],
  ["a body that isn't an object", null],
  ["a body that is too long", { order: "save", values: { wifiName: "x".repeat(20_000) } }],
])("rejects %s and sends nothing to the router", async (_, body) => {
  expect((await ask(body)).status).toBe(400);
  expect(received).toEqual([]);
});

test.each([
  ["without the secret", { headers: {} }],
  ["from another site's page", () => ({ headers: { cookie, origin: "http://evil.example" } })],
])("rejects a request %s", async (_, more) => {
  expect((await ask({ order: "read" }, typeof more === "function" ? more() : more)).status).toBe(403);
  expect(received).toEqual([]);
});

test("a router with another host key gets no commands until the owner accepts the key", async () => {
  expect(await (await ask({ order: "read" })).json()).toMatchObject({ ran: true });
  const { port } = router;
  await router.close();
  const files = openPrivateFiles(join(page, "router"));
  router = await start(port, files);
  received = [];
  await open(password);
  for (const _ of [1, 2]) expect(await (await ask({ order: "read" })).json()).toEqual(FAILED);
  expect(received).toEqual([]);
  const [file] = readdirSync(folder);
  expect(logged.mock.calls).toEqual([[expect.stringContaining(`delete ${file} in the folder ${folder}`)]]);

  rmSync(join(folder, file));
  expect(await (await ask({ order: "read" })).json()).toMatchObject({ ran: true });

  // A restarted router still has the same key.
  await router.close();
  router = await start(port, files);
  expect(await (await ask({ order: "read" })).json()).toMatchObject({ ran: true });
});

test("a rejected login fails, and is logged without the password", async () => {
  await open("a wrong one");
  expect(await (await ask({ order: "read" })).json()).toEqual(FAILED);
  expect(logged.mock.calls).toEqual([[expect.stringContaining("refuses the login")]]);
  expect(String(logged.mock.calls)).not.toContain("a wrong one");
  await open(password);
});

test("closes the connection to the router if the page aborts its request", async () => {
  isSilent = true;
  const waiting = new AbortController();
  const reply = ask({ order: "read" }, { signal: waiting.signal });
  await vi.waitFor(() => expect(received).toHaveLength(1));
  expect(router.phones.size).toBe(1);
  waiting.abort();
  await expect(reply).rejects.toThrow();
  await vi.waitFor(() => expect(router.phones.size).toBe(0));
});

test("a request fails if the router is offline", async () => {
  const { port } = router;
  await router.close();
  expect(await (await ask({ order: "read" })).json()).toEqual(FAILED);
  router = await start(port);
});

test.each<[string, object]>([
  ["an invalid port", { port: 70_000 }],
  ["a user name that isn't a string", { user: 5 }],
])("%s makes the request fail, but doesn't end the host", async (_, wrong) => {
  const login: RouterLogin = { address: "127.0.0.1", port: router.port, user: "root", password, ...wrong };
  const done = vi.fn();
  routerCommandRunner(login)("rapid -g", done);
  await vi.waitFor(() => expect(done.mock.calls).toEqual([[false, ""]]));
  expect(logged).toHaveBeenCalledOnce();
});

/** Runs an order on a router with another configuration, and returns the result. */
async function runOn(
  config: Partial<ServerConfig>,
  meet: (phone: Connection) => void,
): Promise<[ran: boolean, output: string]> {
  const { private: key } = ssh2.utils.generateKeyPairSync("ed25519");
  const server = new ssh2.Server({ hostKeys: [key], ...config }, (phone) => {
    phone.on("error", () => {});
    meet(phone);
    phone.on("session", (accept) => {
      accept().on("exec", (take) => {
        const stream = take();
        // As if a background process kept the output open.
        stream.exit(0);
        stream.write("saved");
      });
    });
  });
  const port = await listen(server, 0);
  onTestFinished(() => void server.close());
  const login = { address: "127.0.0.1", port, user: "root", password };
  return new Promise((done) => routerCommandRunner(login)("rapid -s", (...result) => done(result)));
}

test("a request succeeds when the router's program has ended, even if a background process keeps the output open", async () => {
  const result = await runOn({}, (phone) => phone.on("authentication", (login) => login.accept()));
  expect(result).toEqual([true, "saved"]);
});

test("supports routers that request the password by a prompt", async () => {
  const result = await runOn({}, (phone) =>
    phone.on("authentication", (login) => {
      if (login.method !== "keyboard-interactive") return login.reject(["keyboard-interactive"]);
      const question = { prompt: "Password: ", echo: false };
      login.prompt([question], ([answer]) => (answer === password ? login.accept() : login.reject()));
    }),
  );
  expect(result).toEqual([true, "saved"]);
});

test("logs a router that supports no common encryption method", async () => {
  expect(await runOn({ algorithms: { cipher: ["3des-cbc"] } }, () => {})).toEqual([false, ""]);
  expect(logged.mock.calls).toEqual([[expect.stringContaining("no common way to encrypt")]]);
});
