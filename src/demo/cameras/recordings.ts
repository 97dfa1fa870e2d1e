import { localTime } from "../clock/localTime";
import type { Device } from "../devices/Device";
import { cameraState, filmOf } from "./cameraState";
import { cameraImageUrl, filmNameAt } from "./pictures";

interface Recording {
  id: string;
  begin: string;
  end: string;
  picture: string;
  address: string;
}

/** Number of days for which a memory card stores recordings. */
const DAYS = 7;
const DAY = 86_400_000;

/** When a day's recordings begin (minutes after midnight), and how long they are (s). */
const DAILY = [
  [126, 168],
  [260, 300],
  [472, 75],
  [745, 142],
  [1018, 36],
  [1051, 300],
  [1082, 84],
  [1120, 300],
];

/** Recordings of one day ("2027-01-04") on a camera's memory card, newest first. */
export function recordingsOf(device: Device, day: string, now: number, stream: (path: string) => string): Recording[] {
  const film = filmOf(device);
  const midnight = new Date(`${day}T00:00:00`).getTime();
  if (!(midnight > now - DAYS * DAY)) return [];
  const { emptyFrom } = cameraState(device);
  // Shifts the times, so that they differ between days and between cameras.
  const shift = (new Date(midnight).getDate() * 7 + Number(device.record.deviceKey.slice(-2)) * 5) % 23 || 0;
  return DAILY.flatMap(([minute, seconds]) => {
    const start = midnight + (minute + shift) * 60_000;
    const end = start + seconds * 1000;
    if (start < emptyFrom || end > now) return [];
    const begin = localTime(start);
    return {
      ...{ id: String(start), begin, end: localTime(end), picture: cameraImageUrl(film, begin) },
      address: stream(`${filmNameAt(film, begin)}-${seconds}`),
    };
  }).toReversed();
}
