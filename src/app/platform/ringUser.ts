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
      const start = context.currentTime + time * EVERY + place * 0.45;
      const [string, loudness] = [context.createOscillator(), context.createGain()];
      string.frequency.value = tone;
      loudness.gain.setValueAtTime(0, start);
      loudness.gain.linearRampToValueAtTime(0.4, start + 0.01);
      loudness.gain.exponentialRampToValueAtTime(0.001, start + 1.2);
      string.connect(loudness).connect(context.destination);
      string.start(start);
      string.stop(start + 1.2);
    }
  }
  return () => {
    navigator.vibrate?.(0);
    void context.close();
  };
}
