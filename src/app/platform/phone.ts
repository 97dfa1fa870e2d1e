/** Properties of the phone and its screen. */

/** The app treats every phone as an Android phone. */
export const isAndroid = true;

/** Returns the phone's locale tag, such as "zh-Hant-TW". */
export const localeTag = (): string => navigator.language;

/** Returns whether this is a computer, where users expect keyboard navigation, and no keyboard covers the page. */
export const isComputer = (): boolean => matchMedia("(hover: hover) and (pointer: fine)").matches;

/** Size of the app in a wide window (px), and the space that stays free above and below it. */
const FRAME = { width: 390, height: 844, margin: 16 };
/** A wide window that is lower (px) is a phone in landscape, where the app needs the whole height. */
const MIN_COMPUTER_HEIGHT = 500;

/** Returns the size of the app (CSS pixels). `framed`: the app covers only a part of the browser's window. */
export function windowSize(): { width: number; height: number; ratio: number; framed: boolean } {
  const { innerWidth, innerHeight, devicePixelRatio } = window;
  const framed = innerWidth > 500;
  const margin = innerHeight < MIN_COMPUTER_HEIGHT ? 0 : FRAME.margin;
  return {
    width: framed ? FRAME.width : innerWidth,
    height: framed ? Math.min(FRAME.height, innerHeight - 2 * margin) : innerHeight,
    ratio: devicePixelRatio,
    framed,
  };
}

/** Minimum width of the page (CSS pixels). */
const MIN_WIDTH = 320;

/**
 * Shrinks the page to fit a window that is narrower, because names would be cut off there: phones with enlarged pages
 * have such a window.
 */
export function keepMinWidth(): void {
  const tag = document.querySelector<HTMLMetaElement>("[name=viewport]")!;
  const [usual, narrow] = [tag.content, tag.content.replace("device-width, initial-scale=1", String(MIN_WIDTH))];
  const update = () => {
    const { width, scale } = visualViewport!;
    const content = Math.round(width * scale) < MIN_WIDTH ? narrow : usual;
    if (tag.content !== content) tag.content = content;
  };
  update();
  addEventListener("resize", update);
}

/** Returns the maximum height of the app, which a keyboard, a split screen or the browser's toolbars may currently reduce. */
export function fullHeight(): number {
  const { height, framed } = windowSize();
  return framed ? height : Math.max(screen.width, screen.height);
}

/** Calls back when the phone was rotated or the window has grown, but not when the keyboard makes the window lower. */
export function onScreenSizeChange(callback: () => void): void {
  let [width, height] = [innerWidth, innerHeight];
  addEventListener("resize", () => {
    if (innerWidth === width && innerHeight <= height) return;
    [width, height] = [innerWidth, innerHeight];
    callback();
  });
}

/** Returns the phone's details in the cloud's format. Those that browsers don't provide are empty. */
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
