/** Whether the app is in the foreground. */
export const isForeground = (): boolean => document.visibilityState === "visible";

/** Whether the phone has a network at all. */
export const isNetworkReachable = (): boolean => navigator.onLine;
