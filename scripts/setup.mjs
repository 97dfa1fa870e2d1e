import { spawnSync } from "node:child_process";
import { existsSync, readFileSync } from "node:fs";
import { fileURLToPath } from "node:url";

process.chdir(fileURLToPath(new URL("..", import.meta.url)));

/** Runs a program of this project or ends with its exit code. */
function run(command, args) {
  const { status, error } = spawnSync(command, args, { stdio: "inherit" });
  if (error) console.error(error.message);
  if (status !== 0) process.exit(status ?? 1);
}

/** A tool from node_modules. */
export const tool = (name, args) => run(`node_modules/.bin/${name}`, args);

const packagesIn = (lock) => JSON.parse(readFileSync(lock, "utf8")).packages;

/** npm leaves its own lock behind when it has finished. */
function installed() {
  const mark = "node_modules/.package-lock.json";
  if (!existsSync(mark)) return false;
  const there = packagesIn(mark);
  return Object.entries(packagesIn("package-lock.json")).every(
    ([path, { version, optional }]) =>
      path === "" || optional || (there[path]?.version === version && existsSync(path)),
  );
}

/** Brings the locked packages when they are missing or are other versions. */
export function install() {
  if (!installed()) run("npm", ["ci", "--include=dev", "--no-audit", "--no-fund", "--loglevel=error"]);
}

export function build() {
  tool("vite", ["build", "--logLevel", "warn"]);
  tool("vite", ["build", "--ssr", "--logLevel", "warn"]);
}
