import { Socket } from "node:net";
import { Client, type ClientChannel } from "ssh2";
import { type PrivateFiles, privateFiles } from "./privateFiles";
import { resetConnection } from "./resetConnection";

/** Timeout for a command, including the connection (ms). */
const WAIT = 25_000;
/** How long to wait for output that arrives after the exit status (ms). */
const LINGER = 500;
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
function memory(): PrivateFiles {
  const texts = new Map<string, string>();
  return { read: (name) => texts.get(name) ?? "", write: (name, text) => void texts.set(name, text) };
}

/** Collects a program's output and returns it when the program has ended. Fails if the output is too long. */
function gather(stream: ClientChannel, finish: (ran: boolean, output?: string) => void): void {
  const output: Buffer[] = [];
  let size = 0;
  stream.on("data", (chunk: Buffer) => {
    size += chunk.length;
    if (size > OUTPUT_LIMIT) finish(false);
    else output.push(chunk);
  });
  stream.stderr.resume();
  const finished = () => finish(true, Buffer.concat(output).toString());
  stream.on("close", finished);
  // A background process that the program started may keep the channel open.
  stream.on("exit", () => setTimeout(finished, LINGER));
}

/**
 * Returns a function that runs a command on the router by SSH, on a separate connection, and returns a function to
 * abort it. The first login stores the router's host key in `folder`. A router with another key doesn't get the
 * password.
 */
export function routerLink({ address, port, user, password }: RouterLogin, folder?: string): RunOnRouter {
  const name = `router-${address}-${port}`;
  const files = folder === undefined ? memory() : privateFiles(folder);
  const told = new Set<string>();
  const tell = (line: string) => {
    if (!told.has(line)) console.error(line);
    told.add(line);
  };

  return (command, done) => {
    // `client` reports the errors of this socket.
    const line = new Socket().on("error", () => {});
    const client = new Client();
    let shown = "";
    let isOver = false;
    const end = () => {
      isOver = true;
      clearTimeout(timer);
      // A command that is still waiting must not run later.
      resetConnection(line);
      client.destroy();
    };
    const finish = (ran: boolean, output = "") => {
      if (isOver) return;
      end();
      done(ran, output);
    };
    const timer = setTimeout(finish, WAIT, false);

    const isKnown = (key: string): boolean => {
      shown = key;
      const known = files.read(name);
      if (known === "" || known === key) return true;
      tell(
        `The router at ${address} proves itself by another key than before, so it gets no password. If it is new or was reset, delete ${name} in the folder ${folder} to accept it.`,
      );
      return false;
    };

    client.on("error", ({ level, message }) => {
      if (level === "client-authentication")
        tell(`The router at ${address} refuses the login; "router" in the settings holds its user and password.`);
      else if (message.includes("no matching"))
        tell(`The router at ${address} knows no common way to encrypt (${message}); a newer firmware may.`);
      finish(false);
    });
    // Some routers accept the password only as the reply to a prompt.
    client.on("keyboard-interactive", (_name, _instructions, _language, questions, answer) =>
      answer(questions.map(() => password)),
    );
    client.on("close", () => finish(false));
    client.on("ready", () => {
      told.clear();
      try {
        // The router has accepted the login, so it is the right one: remember its key.
        if (files.read(name) === "") files.write(name, shown);
      } catch (error) {
        tell(`The router's key can't be kept: ${(error as Error).message}`);
      }
      client.exec(command, (error, stream) => (error ? finish(false) : gather(stream, finish)));
    });
    try {
      line.connect({ host: address, port });
      client.connect({
        sock: line,
        username: user,
        password,
        tryKeyboard: true,
        hostHash: "sha256",
        hostVerifier: isKnown,
        readyTimeout: WAIT,
      });
    } catch (error) {
      tell(`The router at ${address} can't be asked: ${(error as Error).message}`);
      finish(false);
    }
    return end;
  };
}
