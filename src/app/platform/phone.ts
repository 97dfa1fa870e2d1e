/** What the app asks the phone about itself. */

/** The phone counts as an Android phone. */
export const isAndroid = true;

/** The phone's locale tag, such as "zh-Hant-TW". */
export const localeTag = (): string => navigator.language;

/** It is a computer: its keyboard covers nothing, and its user expects to get on by it. */
export const isComputer = (): boolean => matchMedia("(hover: hover) and (pointer: fine)").matches;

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

/** How high the app's window can get: a split screen or the browser's bars may make it lower for now. */
export const fullHeight = (): number => Math.max(screen.width, screen.height);

/** Calls back each time the phone was turned, or its window has grown. The keyboard only makes it lower for a while. */
export function onScreenSizeChange(callback: () => void): void {
  let [width, height] = [innerWidth, innerHeight];
  addEventListener("resize", () => {
    if (innerWidth === width && innerHeight <= height) return;
    [width, height] = [innerWidth, innerHeight];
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
