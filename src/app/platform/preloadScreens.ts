/**
 * Preloads the code of all screens. Otherwise, a screen that is first opened without a network can't be opened until
 * the app is reloaded, because browsers remember the failed import.
 */
export function preloadScreens(): void {
  new Worker(new URL("./preloadWorker.ts", import.meta.url), { type: "module" });
}
