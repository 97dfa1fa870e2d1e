import { deleteEntry, readEntries, writeEntry } from "./database";

/** A photo or video that the user has saved from a camera. */
export interface Capture {
  id: string;
  /** When it was taken (timestamp in ms). */
  taken: number;
  picture: Blob;
  /** The video. `picture` is then its first frame. */
  film?: Blob;
  /** Length of the video (s). */
  length?: number;
}

/** Replaces a Blob in browsers that can't store one, as some in a private tab. */
interface Bytes {
  type: string;
  bytes: ArrayBuffer;
}
interface Kept extends Omit<Capture, "picture" | "film"> {
  picture: Blob | Bytes;
  film?: Blob | Bytes;
}

const pack = async (file: Blob): Promise<Bytes> => ({ type: file.type, bytes: await file.arrayBuffer() });
const unpack = (file: Blob | Bytes): Blob =>
  file instanceof Blob ? file : new Blob([file.bytes], { type: file.type });

/** Start of an album's keys. An album contains the captures of one user and one camera, which differ by their time. */
const start = (shelf: string): string => `${shelf} `;

/** Fails if the phone's storage is full. */
export async function saveCapture(shelf: string, shot: Omit<Capture, "id">): Promise<void> {
  const { picture, film, taken } = shot;
  const id = `${start(shelf)}${taken} ${film ? "film" : "picture"}`;
  const keep = (kept: Kept) => writeEntry("shots", id, kept);
  // Prefer a Blob: then listing an album doesn't load its videos into memory.
  await keep({ ...shot, id }).catch(async () =>
    keep({ ...shot, id, picture: await pack(picture), ...(film && { film: await pack(film) }) }),
  );
}

/** Returns the captures of an album, newest first. */
export async function listCaptures(shelf: string): Promise<Capture[]> {
  const kept = await readEntries<Kept>("shots", start(shelf));
  return kept
    .map(({ picture, film, ...shot }) => ({ ...shot, picture: unpack(picture), ...(film && { film: unpack(film) }) }))
    .reverse();
}

export const deleteCapture = (id: string): Promise<void> => deleteEntry("shots", id);

export async function clearAlbum(shelf: string): Promise<void> {
  for (const { id } of await listCaptures(shelf)) await deleteCapture(id);
}
