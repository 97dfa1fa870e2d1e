/** Plays one tone of a bell, which fades out over `length` seconds. `start` is a time of the audio context. */
export function playBellTone(context: AudioContext, frequency: number, start: number, length = 1.2): OscillatorNode {
  const [oscillator, volume] = [context.createOscillator(), context.createGain()];
  oscillator.frequency.value = frequency;
  volume.gain.setValueAtTime(0, start);
  volume.gain.linearRampToValueAtTime(0.4, start + 0.01);
  volume.gain.exponentialRampToValueAtTime(0.001, start + length);
  oscillator.connect(volume).connect(context.destination);
  oscillator.start(start);
  oscillator.stop(start + length);
  return oscillator;
}
