import { spawnSync } from "node:child_process";
import { existsSync, readFileSync } from "node:fs";
import { fileURLToPath } from "node:url";

// This file and those that import it must also run on old versions of Node.js, to print this error.
const [major, minor] = process.versions.node.split(".").map(Number);
if (!((major === 20 && minor >= 19) || (major === 22 && minor >= 12) || major > 22)) {
  console.error(
    `Not started: this is Node.js ${process.versions.node}; 22.12 or later is needed, or of version 20, 20.19 or later.`,
  );
  process.exit(1);
}

process.chdir(fileURLToPath(new URL("..", import.meta.url)));

/** Runs a program and returns its exit code. */
function run(command, args) {
  const { status, error } = spawnSync(command, args, { stdio: "inherit" });
  if (error) console.error(error.message);
  return status ?? 1;
}

/** Runs a tool from node_modules, and exits with its code if it fails. */
export function tool(name, args) {
  const status = run(`node_modules/.bin/${name}`, args);
  if (status !== 0) process.exit(status);
}

const packagesIn = (lock) => JSON.parse(readFileSync(lock, "utf8")).packages;

const libcHere = process.report.getReport().header.glibcVersionRuntime ? "glibc" : "musl";

/** Returns whether a package is built only for this platform. */
const isForThisMachine = ({ os = [], cpu = [], libc = [libcHere] }) =>
  os.includes(process.platform) && cpu.includes(process.arch) && libc.includes(libcHere);

/**
 * Returns whether all locked packages are installed, by the lock file that npm writes when it has finished. That file
 * omits optional packages for other platforms than the one on which npm ran.
 */
function isInstalled() {
  const lockFile = "node_modules/.package-lock.json";
  if (!existsSync(lockFile)) return false;
  const packages = packagesIn(lockFile);
  return Object.entries(packagesIn("package-lock.json")).every(
    ([path, expected]) =>
      path === "" ||
      (expected.optional && !isForThisMachine(expected)) ||
      (path in packages && packages[path].version === expected.version && existsSync(path)),
  );
}

/** Installs the locked packages if some are missing, have another version or are for another platform. */
export function install() {
  if (isInstalled()) return;
  // Without a network, npm prints nothing for more than a minute, even with few retries. So check the connection first.
  const isOnline = spawnSync("npm", ["ping", "--fetch-retries=0"], { stdio: "ignore" }).status === 0;
  console.log(
    isOnline ? "Installing the dependencies …" : "npm can't reach its registry. Is there a network? Trying anyway …",
  );
  const retryOptions = isOnline ? [] : ["--fetch-retries=0"];
  // The user's npm settings may omit both. Optional packages contain the compiled parts of Vite and others.
  const included = ["--include=dev", "--include=optional"];
  const status = run("npm", ["ci", ...included, ...retryOptions, "--no-audit", "--no-fund", "--loglevel=error"]);
  // Without a network, some versions of npm exit with 0 and leave the packages incomplete.
  if (status === 0 && isInstalled()) return;
  console.error("Not started: the dependencies could not be installed.");
  process.exit(status || 1);
}

export function build() {
  tool("vite", ["build", "--logLevel", "warn"]);
  tool("vite", ["build", "--ssr", "--logLevel", "warn"]);
}
