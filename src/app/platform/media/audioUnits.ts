import type { SoundTrack } from "./streamTracks";

/** Returns the data of a packet for the decoder: unchanged, or split into AAC's units, whose lengths come first. */
export function audioUnits({ code }: SoundTrack, data: Uint8Array): Uint8Array[] {
  if (code !== "aac") return [data];
  const count = ((data[0] << 8) | data[1]) >> 4;
  const units: Uint8Array[] = [];
  let at = 2 + count * 2;
  for (let unit = 0; unit < count && at < data.length; unit++) {
    const length = ((data[2 + unit * 2] << 8) | data[3 + unit * 2]) >> 3;
    if (length === 0 || at + length > data.length) break;
    units.push(data.subarray(at, at + length));
    at += length;
  }
  return units;
}
