import { Socket } from "node:net";
import { Client, type ClientChannel } from "ssh2";
import { type PrivateFiles, privateFiles } from "./privateFiles";
import { resetConnection } from "./resetConnection";

/** The longest that a router may take, and say. */
const WAIT = 25_000;
/** What a program printed may come after the news that it has ended (ms). */
const LINGER = 500;
const OUTPUT_LIMIT = 64 * 1024;

/** Where the home's router is, and who may command it. */
export interface RouterLogin {
  address: string;
  port: number;
  user: string;
  password: string;
}

type RunOnRouter = (command: string, done: (ran: boolean, output: string) => void) => () => void;

/** Lasts as long as the host, for one that has no folder. */
function memory(): PrivateFiles {
  const texts = new Map<string, string>();
  return { read: (name) => texts.get(name) ?? "", write: (name, text) => void texts.set(name, text) };
}

/** Hands over all that a program has printed once it has ended, or nothing if that is too much. */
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
  // What it started in the background may keep the channel open.
  stream.on("exit", () => setTimeout(finished, LINGER));
}

/**
 * Runs a command on the router by SSH, with a connection of its own, and gives the way to stop waiting. The key by which
 * the router proves itself is kept in `folder` at the first login; one that shows another key gets no password.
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
    // What fails there is told by the client, once it has it.
    const line = new Socket().on("error", () => {});
    const client = new Client();
    let shown = "";
    let isOver = false;
    const end = () => {
      isOver = true;
      clearTimeout(timer);
      // What still waits there must not be carried out later.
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
    // Some routers take the password only as the answer to a question.
    client.on("keyboard-interactive", (_name, _instructions, _language, questions, answer) =>
      answer(questions.map(() => password)),
    );
    client.on("close", () => finish(false));
    client.on("ready", () => {
      told.clear();
      try {
        // It has let us in: this is the one that was meant.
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
