import { debug } from "#app/base/debug";

/** The last request for full screen: the browser needs some time to grant it. */
let entering = Promise.resolve();

/**
 * Lets one element fill the screen. The browser then hides the rest of the page and ignores taps on it, so code that
 * shows something above the element must call `leave`.
 */
export const fullScreen = {
  /** iPhones lack it. They can't play the video of cameras either, so there is no substitute. */
  isAvailable: (): boolean => "requestFullscreen" in Element.prototype && document.fullscreenEnabled,
  enter(element: Element): void {
    entering = element.requestFullscreen().catch(debug);
  },
  leave(): void {
    void entering.then(() => document.fullscreenElement && document.exitFullscreen()).catch(debug);
  },
};
