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
interface StoredCapture extends Omit<Capture, "picture" | "film"> {
  picture: Blob | Bytes;
  film?: Blob | Bytes;
}

const toBytes = async (file: Blob): Promise<Bytes> => ({ type: file.type, bytes: await file.arrayBuffer() });
const toBlob = (file: Blob | Bytes): Blob =>
  file instanceof Blob ? file : new Blob([file.bytes], { type: file.type });

/** Start of an album's keys. An album contains the captures of one user and one camera, which differ by their time. */
const keyPrefix = (album: string): string => `${album} `;

/** Fails if the phone's storage is full. */
export async function saveCapture(album: string, capture: Omit<Capture, "id">): Promise<void> {
  const { picture, film, taken } = capture;
  const id = `${keyPrefix(album)}${taken} ${film ? "film" : "picture"}`;
  const store = (entry: StoredCapture) => writeEntry("shots", id, entry);
  // Prefer a Blob: then listing an album doesn't load its videos into memory.
  await store({ ...capture, id }).catch(async () =>
    store({ ...capture, id, picture: await toBytes(picture), ...(film && { film: await toBytes(film) }) }),
  );
}

/** Returns the captures of an album, newest first. */
export async function listCaptures(album: string): Promise<Capture[]> {
  const entries = await readEntries<StoredCapture>("shots", keyPrefix(album));
  return entries
    .map(({ picture, film, ...shot }) => ({ ...shot, picture: toBlob(picture), ...(film && { film: toBlob(film) }) }))
    .reverse();
}

export const deleteCapture = (id: string): Promise<void> => deleteEntry("shots", id);

export async function clearAlbum(album: string): Promise<void> {
  for (const { id } of await listCaptures(album)) await deleteCapture(id);
}
