import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { playBellTone } from "./playBellTone";
import { playPushSound } from "./pushSounds";

vi.mock(import("./playBellTone"), () => ({ playBellTone: vi.fn(() => ({}) as never) }));

/** State in which the browser creates an audio context. */
let state: "running" | "suspended";
const resume = vi.fn(async () => {});
class Context {
  state = state;
  resume = resume;
  async close() {}
}
const touches = new EventTarget();

beforeEach(() => {
  vi.clearAllMocks();
  vi.useFakeTimers();
  vi.stubGlobal("AudioContext", Context);
  vi.stubGlobal("addEventListener", touches.addEventListener.bind(touches));
  state = "running";
});
afterEach(() => vi.unstubAllGlobals());

async function play(sound: unknown) {
  vi.mocked(playBellTone).mockClear();
  const isHeard = playPushSound(sound);
  vi.advanceTimersByTime(1000);
  return [await isHeard, vi.mocked(playBellTone).mock.calls.map(([, tone]) => tone)];
}

test("plays the default alarm for unknown sounds, and nothing for silence", async () => {
  const usual = await play("default");
  expect(usual).toEqual([true, [784, 1047]]);
  for (const sound of [undefined, null, "null", "gone.mp3"]) expect(await play(sound)).toEqual(usual);
  expect(await play("disableSound")).toEqual([true, []]);
});

test("a sound that the browser blocks starts at the user's first touch", async () => {
  state = "suspended";
  expect((await play("default"))[0]).toBe(false);
  expect(resume).not.toHaveBeenCalled();
  touches.dispatchEvent(new Event("click"));
  expect(resume).toHaveBeenCalledOnce();
});
