/** Returns whether the app is in the foreground. */
export const isForeground = (): boolean => document.visibilityState === "visible";

/** Calls back each time the app enters or leaves the foreground. Returns a function that stops this. */
export function onVisibility(callback: () => void): () => void {
  document.addEventListener("visibilitychange", callback);
  return () => document.removeEventListener("visibilitychange", callback);
}

/** Calls back each time the app returns to the foreground. Returns a function that stops this. */
export const onForeground = (callback: () => void): (() => void) => onVisibility(() => isForeground() && callback());

/** Returns whether the phone has any network. */
export const isNetworkReachable = (): boolean => navigator.onLine;

/** Calls back with "enable" when the phone connects to a network, and with "disable" when it has none anymore. */
export function onNetworkChange(callback: (state: "enable" | "disable") => void): void {
  addEventListener("online", () => callback("enable"));
  addEventListener("offline", () => callback("disable"));
}
