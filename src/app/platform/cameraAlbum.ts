import { deleteEntry, readEntries, writeEntry } from "./database";

/** What the user has kept of a camera's picture. */
export interface Capture {
  id: string;
  /** When it was taken (ms). */
  taken: number;
  picture: Blob;
  /** It is a film, of which `picture` is the beginning. */
  film?: Blob;
  /** How long that is (s). */
  length?: number;
}

/** How a browser keeps a file that refuses to keep a Blob, as some do in a private tab. */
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

/** A shelf has the shots that one user took of one camera; the time keeps them apart. */
const start = (shelf: string): string => `${shelf} `;

/** Fails when the phone has no room left. */
export async function saveCapture(shelf: string, shot: Omit<Capture, "id">): Promise<void> {
  const { picture, film, taken } = shot;
  const id = `${start(shelf)}${taken} ${film ? "film" : "picture"}`;
  const keep = (kept: Kept) => writeEntry("shots", id, kept);
  // A Blob is better where it can be had: an album of films doesn't come into memory to be listed.
  await keep({ ...shot, id }).catch(async () =>
    keep({ ...shot, id, picture: await pack(picture), ...(film && { film: await pack(film) }) }),
  );
}

/** The newest first. */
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
