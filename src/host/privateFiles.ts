import { chmodSync, existsSync, mkdirSync, readFileSync, renameSync, writeFileSync } from "node:fs";
import { join } from "node:path";

/** Small files that survive a restart of the host, in a folder that only its owner can read. */
export interface PrivateFiles {
  /** Returns an empty string if the file doesn't exist. */
  read(name: string): string;
  write(name: string, text: string): void;
}

/** Creates the folder if it is missing, and makes it private. */
export function openPrivateFiles(folder: string): PrivateFiles {
  mkdirSync(folder, { recursive: true });
  chmodSync(folder, 0o700);
  return {
    read(name) {
      const path = join(folder, name);
      return existsSync(path) ? readFileSync(path, "utf8") : "";
    },
    write(name, text) {
      const path = join(folder, name);
      // Write another file and rename it, so that a power failure can't leave a partial one.
      writeFileSync(`${path}.new`, text, { mode: 0o600, flush: true });
      renameSync(`${path}.new`, path);
    },
  };
}
