const SAMPLE_STEP = 1 / 32768;

/** Decodes a G.711 A-law code into a 16-bit sample. */
function fromALaw(code: number): number {
  const bits = code ^ 0x55;
  const exponent = (bits >> 4) & 7;
  const step = ((bits & 15) << 4) + 8;
  const size = exponent === 0 ? step : (step + 256) << (exponent - 1);
  return bits & 0x80 ? size : -size;
}

/** Decodes a G.711 μ-law code, which some cameras use. */
function fromMuLaw(code: number): number {
  const bits = ~code;
  const size = ((((bits & 15) << 3) + 132) << ((bits >> 4) & 7)) - 132;
  return bits & 0x80 ? -size : size;
}

const decoder = (decode: (code: number) => number) => {
  const samples = Float32Array.from({ length: 256 }, (_, code) => decode(code) * SAMPLE_STEP);
  return (codes: Uint8Array) => Float32Array.from(codes, (code) => samples[code]);
};

export const decodeALaw = decoder(fromALaw);
export const decodeMuLaw = decoder(fromMuLaw);

function toALaw(sample: number): number {
  const size = Math.min(Math.floor(Math.abs(sample) / SAMPLE_STEP), 32767);
  const exponent = Math.max(24 - Math.clz32(size), 0);
  const steps = (size >> (exponent === 0 ? 4 : exponent + 3)) & 15;
  return ((sample < 0 ? 0 : 0x80) | (exponent << 4) | steps) ^ 0x55;
}

export const encodeALaw = (samples: Float32Array): Uint8Array<ArrayBuffer> => Uint8Array.from(samples, toALaw);
