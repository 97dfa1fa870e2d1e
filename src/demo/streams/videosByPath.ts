import garden from "./garden.h264?url&inline";
import gardenNight from "./gardenNight.h264?url&inline";
import gate from "./gate.h264?url&inline";
import gateNight from "./gateNight.h264?url&inline";
import room from "./room.h264?url&inline";
import roomNight from "./roomNight.h264?url&inline";

/** Frames per second, as scripts/films.mjs creates them. */
export const FRAME_RATE = 25;

/** Frames in the order in which they are shown, each with its H.264 units. */
export type VideoFrames = Buffer[][];

const [PICTURE, KEY_PICTURE, SETTINGS] = [1, 5, 7];
const unitType = (unit: Buffer): number => unit[0] & 31;
const isPicture = (unit: Buffer): boolean => unitType(unit) >= PICTURE && unitType(unit) <= KEY_PICTURE;

/** Returns the units between the start codes (0 0 1) of a file. */
function unitsOf(file: Buffer): Buffer[] {
  const units: Buffer[] = [];
  const mark = Buffer.from([0, 0, 1]);
  for (let at = file.indexOf(mark); at >= 0; ) {
    const next = file.indexOf(mark, at + 3);
    const end = next < 0 ? file.length : next - Number(file[next - 1] === 0);
    units.push(file.subarray(at + 3, end));
    at = next;
  }
  return units;
}

function filmOf(url: string): VideoFrames {
  const film: VideoFrames = [];
  let isWhole = true;
  for (const unit of unitsOf(Buffer.from(url.slice(url.indexOf(",") + 1), "base64"))) {
    // A frame can have several slices. Only the first one starts at the top left corner.
    const isFurtherSlice = isPicture(unit) && (unit[1] & 0x80) === 0;
    if (isWhole && !isFurtherSlice) film.push([]);
    film[film.length - 1].push(unit);
    isWhole = isPicture(unit);
  }
  return film;
}

/** All films, by the path of their stream. */
export const videosByPath: Record<string, VideoFrames> = {
  gate: filmOf(gate),
  garden: filmOf(garden),
  room: filmOf(room),
  gateNight: filmOf(gateNight),
  gardenNight: filmOf(gardenNight),
  roomNight: filmOf(roomNight),
};

/** Returns the units that a player needs before the first frame. */
export const decoderSettingsOf = ([[...first]]: VideoFrames): Buffer[] =>
  first.filter((unit) => unitType(unit) >= SETTINGS);
