import { expect, test, vi } from "vitest";
import { acquireAudioContext } from "./acquireAudioContext";

/** Like a browser's context, never requests a file again after its load has failed. */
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

test("calls share one audio context, but a context whose worklet failed to load isn't used again", async () => {
  Context.isReachable = false;
  const failing = acquireAudioContext(8000);
  await expect(failing.load("speaker.js")).rejects.toThrow("not loaded");
  failing.release();

  Context.isReachable = true;
  const working = acquireAudioContext(8000);
  await working.load("speaker.js");
  working.release();
  expect(acquireAudioContext(8000).context).toBe(working.context);
});
