import { ensureAudible } from "./ensureAudible";
import { playBellTone } from "./playBellTone";

/** Vibration pattern for half a minute (ms, alternately on and off). */
const VIBRATION_PATTERN = new Array(15).fill([400, 200, 400, 1000]).flat();
/** A bell with two tones (Hz), its interval (s) and its number of rings, also for half a minute. */
const [TONES, INTERVAL_S, RING_COUNT] = [[659, 523], 2, 15];

/** Rings until `end` is called. `isAudible` is false if the browser blocks the sound until the user touches the page. */
export function ringUser(): { isAudible: Promise<boolean>; end(): void } {
  navigator.vibrate?.(VIBRATION_PATTERN);
  const context = new AudioContext();
  let playing: AudioContext | undefined = context;
  for (let time = 0; time < RING_COUNT; time++) {
    for (const [index, tone] of TONES.entries()) {
      playBellTone(context, tone, context.currentTime + time * INTERVAL_S + index * 0.45);
    }
  }
  const end = () => {
    navigator.vibrate?.(0);
    playing = undefined;
    void context.close();
  };
  return { isAudible: ensureAudible(() => playing), end };
}
