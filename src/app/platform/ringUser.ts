import { isAudible } from "./isAudible";
import { playBellTone } from "./playBellTone";

/** How a phone shakes: half a minute of it, in steps (ms). */
const SHAKES = new Array(15).fill([400, 200, 400, 1000]).flat();
/** A bell of two tones (Hz), every two seconds for as long. */
const [TONES, EVERY, TIMES] = [[659, 523], 2, 15];

/** Rings until `end` is called. A browser that the user hasn't touched yet keeps still until then: it isn't `heard`. */
export function ringUser(): { heard: Promise<boolean>; end(): void } {
  navigator.vibrate?.(SHAKES);
  const context = new AudioContext();
  let playing: AudioContext | undefined = context;
  for (let time = 0; time < TIMES; time++) {
    for (const [place, tone] of TONES.entries()) {
      playBellTone(context, tone, context.currentTime + time * EVERY + place * 0.45);
    }
  }
  const end = () => {
    navigator.vibrate?.(0);
    playing = undefined;
    void context.close();
  };
  return { heard: isAudible(() => playing), end };
}
