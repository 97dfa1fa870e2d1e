import { strike } from "./strike";

/** How a phone shakes: half a minute of it, in steps (ms). */
const SHAKES = new Array(15).fill([400, 200, 400, 1000]).flat();
/** A bell of two tones (Hz), every two seconds for as long. */
const [TONES, EVERY, TIMES] = [[659, 523], 2, 15];

/** Rings until what it returns is called. A browser that the user hasn't touched yet keeps still. */
export function ringUser(): () => void {
  navigator.vibrate?.(SHAKES);
  const context = new AudioContext();
  for (let time = 0; time < TIMES; time++) {
    for (const [place, tone] of TONES.entries()) {
      strike(context, tone, context.currentTime + time * EVERY + place * 0.45);
    }
  }
  return () => {
    navigator.vibrate?.(0);
    void context.close();
  };
}
