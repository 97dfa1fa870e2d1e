/** Whether the app is in the foreground. */
export const isForeground = (): boolean => document.visibilityState === "visible";

/** Calls back each time the app comes to the foreground or leaves it. Gives back how to stop that. */
export function onVisibility(callback: () => void): () => void {
  document.addEventListener("visibilitychange", callback);
  return () => document.removeEventListener("visibilitychange", callback);
}

/** Calls back each time the app comes to the foreground again. Gives back how to stop that. */
export const onForeground = (callback: () => void): (() => void) => onVisibility(() => isForeground() && callback());

/** Whether the phone has a network at all. */
export const isNetworkReachable = (): boolean => navigator.onLine;

/** Calls back with "enable" when the phone gets a network and with "disable" when it has none any more. */
export function onNetworkChange(callback: (state: "enable" | "disable") => void): void {
  addEventListener("online", () => callback("enable"));
  addEventListener("offline", () => callback("disable"));
}
