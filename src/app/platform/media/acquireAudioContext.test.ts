import { expect, test, vi } from "vitest";
import { acquireAudioContext } from "./acquireAudioContext";

/** Like a browser's: it never asks again for a file that once didn't come. */
class Context {
  static isReachable = true;
  #isKnown: boolean | undefined;
  audioWorklet = {
    addModule: async () => {
      this.#isKnown ??= Context.isReachable;
      if (!this.#isKnown) throw new Error("not loaded");
    },
  };
  resume = async () => {};
  suspend = async () => {};
}
vi.stubGlobal("AudioContext", Context);

test("talks share one context, but a talk whose code didn't come leaves the next one its own", async () => {
  Context.isReachable = false;
  const mute = acquireAudioContext(8000);
  await expect(mute.load("speaker.js")).rejects.toThrow("not loaded");
  mute.leave();

  Context.isReachable = true;
  const heard = acquireAudioContext(8000);
  await heard.load("speaker.js");
  heard.leave();
  expect(acquireAudioContext(8000).context).toBe(heard.context);
});
