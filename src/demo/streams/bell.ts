import { encodeALaw } from "#app/platform/media/g711";

/** Samples per second, of one byte each (G.711 A-law). */
export const SOUND_RATE = 8000;

/** Returns the loudness of a sample, 0 to 127. */
const loudness = (byte: number): number => (byte ^ 0x55) & 127;
const QUIET = 16;

export const isSilence = (sound: Uint8Array): boolean => sound.every((byte) => loudness(byte) < QUIET);

/** A tone that fades: its start (s), its pitch (Hz), and how fast it fades. */
type Stroke = [start: number, pitch: number, fading: number];

const soundOf = (seconds: number, strokes: Stroke[]): Buffer =>
  Buffer.from(
    encodeALaw(
      Float32Array.from({ length: seconds * SOUND_RATE }, (_, at) => {
        const levels = strokes.map(([start, pitch, fading]) => {
          const since = at / SOUND_RATE - start;
          return since < 0 ? 0 : 0.4 * Math.exp(-fading * since) * Math.sin(2 * Math.PI * pitch * since);
        });
        return levels.reduce((sum, level) => sum + level, 0);
      }),
    ),
  );

/** A doorbell, followed by silence. */
export const bellSound = soundOf(6, [
  [0.2, 660, 3],
  [0.8, 528, 3],
]);

/** A humming voice, repeated during a call. */
export const voiceSound = soundOf(2, [
  [0.1, 196, 6],
  [0.5, 220, 6],
  [0.9, 247, 6],
]);

/** Number of audio packets per second. */
export const PACKETS_PER_SECOND = 50;
const PIECE = SOUND_RATE / PACKETS_PER_SECOND;

/** Returns the audio for a packet. The sound is repeated. */
export const soundPacket = (sound: Buffer, at: number): Buffer => {
  const from = (at * PIECE) % sound.length;
  return sound.subarray(from, from + PIECE);
};
