/**
 * Fetches the code of all screens ahead. One whose code was asked for while the network was gone stays closed until the
 * app is reloaded, since browsers remember the failure.
 */
export function preloadScreens(): void {
  new Worker(new URL("./preloadWorker.ts", import.meta.url), { type: "module" });
}
