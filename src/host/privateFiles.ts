import { chmodSync, existsSync, mkdirSync, readFileSync, renameSync, writeFileSync } from "node:fs";
import { join } from "node:path";

/** Small files that outlast the host, in a folder that only its owner can read. */
export interface PrivateFiles {
  /** Empty when there is none yet. */
  read(name: string): string;
  write(name: string, text: string): void;
}

export function privateFiles(folder: string): PrivateFiles {
  mkdirSync(folder, { recursive: true });
  chmodSync(folder, 0o700);
  return {
    read(name) {
      const path = join(folder, name);
      return existsSync(path) ? readFileSync(path, "utf8") : "";
    },
    write(name, text) {
      const path = join(folder, name);
      // A power cut leaves the old file or the new one, never half of it.
      writeFileSync(`${path}.new`, text, { mode: 0o600, flush: true });
      renameSync(`${path}.new`, path);
    },
  };
}
