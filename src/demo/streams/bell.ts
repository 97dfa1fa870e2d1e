/** Samples a second; one byte each, as G.711 has it (A-law). */
export const SOUND_RATE = 8000;

function coded(level: number): number {
  const size = Math.min(Math.round(Math.abs(level) * 4095), 4095);
  const step = size < 32 ? 0 : Math.floor(Math.log2(size)) - 4;
  const sign = level < 0 ? 0 : 0x80;
  return (sign | (step << 4) | ((size >> Math.max(step, 1)) & 15)) ^ 0x55;
}

/** How loud a byte is, 0 to 127. */
const loudness = (byte: number): number => (byte ^ 0x55) & 127;
const QUIET = 16;

export const isSilence = (sound: Uint8Array): boolean => sound.every((byte) => loudness(byte) < QUIET);

/** Two strokes, each fading: when they begin (s), and their pitch. */
const STROKES = [
  [0.2, 660],
  [0.8, 528],
];

function levelAt(time: number): number {
  const levels = STROKES.map(([start, pitch]) => {
    const since = time - start;
    return since < 0 ? 0 : 0.4 * Math.exp(-3 * since) * Math.sin(2 * Math.PI * pitch * since);
  });
  return levels[0] + levels[1];
}

/** A door bell, and then a while of nothing. */
export const bell = Buffer.from(Array.from({ length: 6 * SOUND_RATE }, (_, at) => coded(levelAt(at / SOUND_RATE))));
