import { accessSync, constants } from "node:fs";
import { delimiter, join } from "node:path";
import { type Browser, chromium } from "playwright-core";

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

/** The browser that CHROMIUM names, else the one on the PATH, else one that a package brings. */
export async function openBrowser(): Promise<Browser> {
  const own = process.env["CHROMIUM"] ?? onPath();
  if (own) return chromium.launch({ executablePath: own });
  const { default: packed } = await import("@sparticuz/chromium");
  return chromium.launch({ executablePath: await packed.executablePath(), args: packed.args });
}
