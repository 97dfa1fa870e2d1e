/** Plays one tone of a bell, which fades out over `length` seconds. `start` is a time of the audio context. */
export function playBellTone(context: AudioContext, tone: number, start: number, length = 1.2): OscillatorNode {
  const [string, loudness] = [context.createOscillator(), context.createGain()];
  string.frequency.value = tone;
  loudness.gain.setValueAtTime(0, start);
  loudness.gain.linearRampToValueAtTime(0.4, start + 0.01);
  loudness.gain.exponentialRampToValueAtTime(0.001, start + length);
  string.connect(loudness).connect(context.destination);
  string.start(start);
  string.stop(start + length);
  return string;
}
