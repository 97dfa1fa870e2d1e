import { execFileSync } from "node:child_process";
import {
  accessSync,
  constants,
  existsSync,
  mkdirSync,
  mkdtempSync,
  readFileSync,
  renameSync,
  rmSync,
  writeFileSync,
} from "node:fs";
import { tmpdir } from "node:os";
import { delimiter, join, resolve } from "node:path";
import { brotliDecompressSync } from "node:zlib";
import { type Browser, chromium, type LaunchOptions } from "playwright-core";

/** Arguments that start the browser with a fake camera and microphone, and allow their use. */
export const CAMERA_ARGUMENTS = ["--use-fake-device-for-media-stream", "--use-fake-ui-for-media-stream"];

const NAMES = ["chromium", "chromium-browser", "google-chrome", "google-chrome-stable", "chrome"];

function onPath(): string | undefined {
  const paths = (process.env["PATH"] ?? "").split(delimiter).flatMap((folder) => NAMES.map((n) => join(folder, n)));
  return paths.find((path) => {
    try {
      accessSync(path, constants.X_OK);
      return true;
    } catch {
      return false;
    }
  });
}

/** Unpacks the browser from the npm package that is installed in `source`, and some of the archives next to it. */
function unpackBrowser(source: string, folder: string, archives: string[]): void {
  const partial = `${folder}-${process.pid}`;
  const unpack = (name: string) =>
    brotliDecompressSync(readFileSync(join(source, `node_modules/@sparticuz/chromium/bin/${name}.br`)));
  mkdirSync(partial, { recursive: true });
  writeFileSync(join(partial, "chromium"), unpack("chromium"), { mode: 0o755 });
  for (const name of archives) execFileSync("tar", ["-xC", partial], { input: unpack(name) });
  renameSync(partial, folder);
}

/** The browser from an npm package, with the libraries and the font that a minimal system lacks. */
function packedBrowser(): LaunchOptions {
  const folder = resolve("node_modules/.cache/chromium");
  if (!existsSync(folder)) unpackBrowser(".", folder, ["al2023.tar", "fonts.tar"]);
  const env = { ...process.env, LD_LIBRARY_PATH: join(folder, "lib"), XDG_DATA_HOME: folder };
  return { executablePath: join(folder, "chromium"), env };
}

/**
 * The oldest supported browser, downloaded when it is first used. Its package lacks some libraries of a minimal system,
 * so it uses those of the packaged browser.
 */
function oldestBrowser(): LaunchOptions {
  const folder = resolve("node_modules/.cache/chromium-106");
  if (!existsSync(folder)) {
    const download = mkdtempSync(join(tmpdir(), "chromium-"));
    execFileSync("npm", ["install", "--prefix", download, "--no-audit", "--no-fund", "@sparticuz/chromium@106.0.2"]);
    // Without its software renderer, this version sometimes draws nothing.
    unpackBrowser(download, folder, ["swiftshader.tar"]);
    rmSync(download, { recursive: true });
  }
  return { ...packedBrowser(), executablePath: join(folder, "chromium") };
}

/**
 * Finds the browser that `CHROMIUM` names ("packaged" for the one from the npm package, "oldest" for the oldest
 * supported one), otherwise the one on the `PATH`, otherwise the packaged one, which is for Linux on x64. On other
 * systems, the installed Chrome.
 */
function findBrowser(): LaunchOptions {
  const requested = process.env["CHROMIUM"] ?? onPath();
  if (requested === "oldest") return oldestBrowser();
  if (requested && requested !== "packaged") return { executablePath: requested };
  return requested || (process.platform === "linux" && process.arch === "x64")
    ? packedBrowser()
    : { channel: "chrome" };
}

/** Disabled browser features. This list replaces Playwright's own, and therefore includes it. */
const OFF = [
  ...["AvoidUnnecessaryBeforeUnloadCheckSync", "DestroyProfileOnBrowserClose", "HttpsUpgrades", "LensOverlay"],
  ...["HttpsFirstBalancedModeAutoEnable", "MediaRouter", "PaintHolding", "SuppressFullscreenFromUnfocusedView"],
  ...["ThirdPartyStoragePartitioning", "AvoidCorsURLLoaderRestartOnRedirect", "OptimizationHints"],
  ...["NetworkTimeServiceQuerying", "AimEnabled", "PreconnectToSearch"],
  // Pages of the address bar. Every window loads them, which takes as long as loading the app.
  ...["WebUIOmniboxPopup", "WebUIOmniboxAimPopup"],
];

/** Shows scroll bars, as on a computer. On a phone, the page hides them. */
export function openBrowser(args: string[] = []): Promise<Browser> {
  const launch = () =>
    chromium.launch({
      ...findBrowser(),
      args: [`--disable-features=${OFF}`, ...args],
      ignoreDefaultArgs: ["--hide-scrollbars"],
    });
  // The packaged browser crashes at about one in a hundred starts.
  return launch().catch(launch);
}

/** Runs before all test files, because they must not unpack the browser at the same time. */
export async function setup(): Promise<void> {
  try {
    const browser = await openBrowser();
    const { executablePath = "Chrome" } = findBrowser();
    console.log(`Browser: ${browser.version()}, ${executablePath}`);
    await browser.close();
  } catch (error) {
    console.error((error as Error).message.split("\n")[0]);
    console.error("No browser to test in: install Chrome or Chromium, or have CHROMIUM name one.");
    process.exit(1);
  }
}
