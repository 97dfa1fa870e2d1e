import ssh2, { type Connection } from "ssh2";
import { listen } from "../../host/listen";
import type { PrivateFiles } from "../../host/privateFiles";
import { splitCommand } from "./splitCommand";

const KEY_FILE = "demo-router.pem";

/** Stores the host key for the next start: with a new one, phones would take this for another router. */
function hostKey(files?: PrivateFiles): string {
  const stored = files?.read(KEY_FILE);
  if (stored) return stored;
  const { private: key } = ssh2.utils.generateKeyPairSync("ed25519");
  files?.write(KEY_FILE, key);
  return key;
}

interface CommandLineOptions {
  password: string;
  files?: PrivateFiles;
  /** Runs a program with its arguments. `print` receives the output, or `undefined` if there is no such program. */
  run(words: string[], print: (output?: string) => void): void;
}

/** The router's command line, over SSH. */
export async function startCommandLine(port: number, { password, files, run }: CommandLineOptions) {
  const phones = new Set<Connection>();
  const server = new ssh2.Server({ hostKeys: [hostKey(files)] }, (phone) => {
    phones.add(phone);
    phone.on("close", () => phones.delete(phone));
    phone.on("error", () => {});
    phone.on("authentication", (login) => {
      if (login.method === "password" && login.username === "root" && login.password === password) login.accept();
      else login.reject(["password"]);
    });
    phone.on("session", (accept) => {
      accept().on("exec", (take, _, { command }) => {
        const stream = take();
        stream.on("error", () => {});
        run(splitCommand(command) ?? [], (output) => {
          if (output === undefined) stream.stderr.write("not found\n");
          else stream.write(`${output}\n`);
          stream.exit(output === undefined ? 127 : 0);
          stream.end();
        });
      });
    });
  });
  const openPort = await listen(server, port);
  const close = () =>
    new Promise<void>((done) => {
      server.close(() => done());
      for (const phone of phones) phone.end();
    });
  return { port: openPort, phones, close };
}
