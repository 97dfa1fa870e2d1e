/** What the app asks the phone about itself. */

/** The phone counts as an Android phone. */
export const isAndroid = true;

/** The phone's locale tag, such as "zh-Hant-TW". */
export const localeTag = (): string => navigator.language;

/** The size of the frame in which the app stands on a wide window. */
const FRAME = { width: 390, height: 844 };

/** The size of the app's window in layout units; `framed` when it is only a part of the browser's. */
export function windowSize(): { width: number; height: number; ratio: number; framed: boolean } {
  const { innerWidth, innerHeight, devicePixelRatio } = window;
  const framed = innerWidth > 500;
  return {
    width: framed ? FRAME.width : innerWidth,
    height: framed ? Math.min(FRAME.height, innerHeight) : innerHeight,
    ratio: devicePixelRatio,
    framed,
  };
}

/** Calls back each time the phone was turned. The keyboard changes the window's height alone. */
export function onTurn(callback: () => void): void {
  let width = innerWidth;
  addEventListener("resize", () => {
    if (innerWidth === width) return;
    width = innerWidth;
    callback();
  });
}

/** The phone's details as the cloud wants them; what a browser doesn't tell stays empty. */
export function deviceInfo(): Record<string, string> {
  const [, system = ""] = /\(([^)]*)\)/.exec(navigator.userAgent) ?? [];
  return {
    carrier: "",
    deviceCountry: localeTag().split("-").at(-1) ?? "",
    deviceName: "",
    deviceId: system,
    deviceLocale: localeTag(),
    manufacturer: "",
    model: system,
    systemName: "Android",
    systemVersion: "",
    uniqueId: "",
  };
}
