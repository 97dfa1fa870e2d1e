/**
 * Fetches the code of all screens ahead. One whose code was asked for while the network was gone stays closed until the
 * app is reloaded, since browsers remember the failure.
 */
export function keepCode(): void {
  new Worker(new URL("./codeWorker.ts", import.meta.url), { type: "module" });
}
