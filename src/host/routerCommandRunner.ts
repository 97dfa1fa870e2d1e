import { Socket } from "node:net";
import { Client, type ClientChannel } from "ssh2";
import { openPrivateFiles, type PrivateFiles } from "./privateFiles";
import { resetConnection } from "./resetConnection";

/** Timeout for a command, including the connection (ms). */
const TIMEOUT_MS = 25_000;
/** How long to wait for output that arrives after the exit status (ms). */
const OUTPUT_DELAY_MS = 500;
/** Maximum output of a command (bytes). */
const OUTPUT_LIMIT = 64 * 1024;

/** Address of the home's router, and the login for commands. */
export interface RouterLogin {
  address: string;
  port: number;
  user: string;
  password: string;
}

type RunOnRouter = (command: string, done: (ran: boolean, output: string) => void) => () => void;

/** Replaces the private files if the host has no folder. The data is lost when the host ends. */
function memoryFiles(): PrivateFiles {
  const texts = new Map<string, string>();
  return { read: (name) => texts.get(name) ?? "", write: (name, text) => void texts.set(name, text) };
}

/** Collects a program's output and returns it when the program has ended. Fails if the output is too long. */
function collectOutput(stream: ClientChannel, finish: (ran: boolean, output?: string) => void): void {
  const output: Buffer[] = [];
  let size = 0;
  stream.on("data", (chunk: Buffer) => {
    size += chunk.length;
    if (size > OUTPUT_LIMIT) finish(false);
    else output.push(chunk);
  });
  stream.stderr.resume();
  const finishWithOutput = () => finish(true, Buffer.concat(output).toString());
  stream.on("close", finishWithOutput);
  // A background process that the program started may keep the channel open.
  stream.on("exit", () => setTimeout(finishWithOutput, OUTPUT_DELAY_MS));
}

/**
 * Returns a function that runs a command on the router by SSH, on a separate connection, and returns a function to
 * abort it. The first login stores the router's host key in `folder`. A router with another key doesn't get the
 * password.
 */
export function routerCommandRunner({ address, port, user, password }: RouterLogin, folder?: string): RunOnRouter {
  const name = `router-${address}-${port}`;
  const files = folder === undefined ? memoryFiles() : openPrivateFiles(folder);
  const logged = new Set<string>();
  const logOnce = (line: string) => {
    if (!logged.has(line)) console.error(line);
    logged.add(line);
  };

  return (command, done) => {
    // `client` reports the errors of this socket.
    const socket = new Socket().on("error", () => {});
    const client = new Client();
    let hostKey = "";
    let isFinished = false;
    const end = () => {
      isFinished = true;
      clearTimeout(timer);
      // A command that is still waiting must not run later.
      resetConnection(socket);
      client.destroy();
    };
    const finish = (ran: boolean, output = "") => {
      if (isFinished) return;
      end();
      done(ran, output);
    };
    const timer = setTimeout(finish, TIMEOUT_MS, false);

    const verifyHostKey = (key: string): boolean => {
      hostKey = key;
      const storedKey = files.read(name);
      if (storedKey === "" || storedKey === key) return true;
      logOnce(
        `The router at ${address} proves itself by another key than before, so it gets no password. If it is new or was reset, delete ${name} in the folder ${folder} to accept it.`,
      );
      return false;
    };

    client.on("error", ({ level, message }) => {
      if (level === "client-authentication")
        logOnce(`The router at ${address} refuses the login; "router" in the settings holds its user and password.`);
      else if (message.includes("no matching"))
        logOnce(`The router at ${address} knows no common way to encrypt (${message}); a newer firmware may.`);
      finish(false);
    });
    // Some routers accept the password only as the reply to a prompt.
    client.on("keyboard-interactive", (_name, _instructions, _language, prompts, reply) =>
      reply(prompts.map(() => password)),
    );
    client.on("close", () => finish(false));
    client.on("ready", () => {
      logged.clear();
      try {
        // The router has accepted the login, so it is the right one: remember its key.
        if (files.read(name) === "") files.write(name, hostKey);
      } catch (error) {
        logOnce(`The router's key can't be kept: ${(error as Error).message}`);
      }
      client.exec(command, (error, stream) => (error ? finish(false) : collectOutput(stream, finish)));
    });
    try {
      socket.connect({ host: address, port });
      client.connect({
        sock: socket,
        username: user,
        password,
        tryKeyboard: true,
        hostHash: "sha256",
        hostVerifier: verifyHostKey,
        readyTimeout: TIMEOUT_MS,
      });
    } catch (error) {
      logOnce(`The router at ${address} can't be asked: ${(error as Error).message}`);
      finish(false);
    }
    return end;
  };
}
