import { spawnSync } from "node:child_process";
import { existsSync, readFileSync } from "node:fs";
import { dirname, join } from "node:path";
import { fileURLToPath } from "node:url";

export const root = dirname(dirname(fileURLToPath(import.meta.url)));
process.chdir(root);

/** Runs a program of this project or ends with its exit code. */
export function run(command, args, options = {}) {
  const { status } = spawnSync(command, args, { stdio: "inherit", cwd: root, ...options });
  if (status !== 0) process.exit(status ?? 1);
}

/** A tool from node_modules, started by this Node.js. */
export const tool = (name, args, options) => run(join(root, "node_modules", ".bin", name), args, options);

const lockedPackages = () => JSON.parse(readFileSync("package-lock.json", "utf8")).packages;

function installed() {
  const mark = "node_modules/.package-lock.json";
  if (!existsSync(mark)) return false;
  const there = JSON.parse(readFileSync(mark, "utf8")).packages;
  return Object.entries(lockedPackages()).every(
    ([path, entry]) => path === "" || entry.optional || there[path]?.version === entry.version,
  );
}

/** Brings the locked packages when they are missing or are other versions. */
export function install() {
  if (!installed()) run("npm", ["ci", "--no-audit", "--no-fund", "--loglevel=error"]);
}

export function build() {
  tool("vite", ["build", "--logLevel", "warn"]);
  tool("vite", ["build", "--ssr", "--logLevel", "warn"]);
}
