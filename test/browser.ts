import { execFileSync } from "node:child_process";
import { accessSync, constants, existsSync, mkdirSync, readFileSync, renameSync, writeFileSync } from "node:fs";
import { delimiter, join, resolve } from "node:path";
import { brotliDecompressSync } from "node:zlib";
import { type Browser, chromium, type LaunchOptions } from "playwright-core";

/** Starts a browser with a camera and a microphone, which may be used. */
export const CAMERA_ARGUMENTS = ["--use-fake-device-for-media-stream", "--use-fake-ui-for-media-stream"];

const NAMES = ["chromium", "chromium-browser", "google-chrome", "google-chrome-stable", "chrome"];

function onPath(): string | undefined {
  const places = (process.env["PATH"] ?? "").split(delimiter).flatMap((folder) => NAMES.map((n) => join(folder, n)));
  return places.find((place) => {
    try {
      accessSync(place, constants.X_OK);
      return true;
    } catch {
      return false;
    }
  });
}

/** The browser that a package brings, with the libraries and the font that a bare machine lacks. */
function packedBrowser(): LaunchOptions {
  const folder = resolve("node_modules/.cache/chromium");
  if (!existsSync(folder)) {
    const half = `${folder}-${process.pid}`;
    const unpack = (name: string) =>
      brotliDecompressSync(readFileSync(`node_modules/@sparticuz/chromium/bin/${name}.br`));
    mkdirSync(half, { recursive: true });
    writeFileSync(join(half, "chromium"), unpack("chromium"), { mode: 0o755 });
    for (const name of ["al2023.tar", "fonts.tar"]) execFileSync("tar", ["-xC", half], { input: unpack(name) });
    renameSync(half, folder);
  }
  const env = { ...process.env, LD_LIBRARY_PATH: join(folder, "lib"), XDG_DATA_HOME: folder };
  return { executablePath: join(folder, "chromium"), env };
}

/**
 * The browser that CHROMIUM names ("packaged" for the one that a package brings), else the one on the PATH, else the
 * packaged one, which is for Linux on x64; elsewhere the installed Chrome.
 */
function findBrowser(): LaunchOptions {
  const own = process.env["CHROMIUM"] ?? onPath();
  if (own && own !== "packaged") return { executablePath: own };
  return own || (process.platform === "linux" && process.arch === "x64") ? packedBrowser() : { channel: "chrome" };
}

/** What is off in the browser. A list of one's own takes the place of Playwright's, so that one is in it. */
const OFF = [
  ...["AvoidUnnecessaryBeforeUnloadCheckSync", "DestroyProfileOnBrowserClose", "HttpsUpgrades", "LensOverlay"],
  ...["HttpsFirstBalancedModeAutoEnable", "MediaRouter", "PaintHolding", "SuppressFullscreenFromUnfocusedView"],
  ...["ThirdPartyStoragePartitioning", "AvoidCorsURLLoaderRestartOnRedirect", "OptimizationHints"],
  ...["NetworkTimeServiceQuerying", "AimEnabled", "PreconnectToSearch"],
  // Pages of the address bar: each window loads them, which takes as long as the app does.
  ...["WebUIOmniboxPopup", "WebUIOmniboxAimPopup"],
];

/** With scroll bars, as on a computer; a phone's page hides them. */
export function openBrowser(args: string[] = []): Promise<Browser> {
  const launch = () =>
    chromium.launch({
      ...findBrowser(),
      args: [`--disable-features=${OFF}`, ...args],
      ignoreDefaultArgs: ["--hide-scrollbars"],
    });
  // Once in some hundred starts the packaged one crashes before it is there.
  return launch().catch(launch);
}

/** Runs before all files of tests: several that unpack at once would trip over each other. */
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
