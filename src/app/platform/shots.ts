import { deleteEntry, readEntries, writeEntry } from "./database";

/** What the user has kept of a camera's picture. */
export interface Shot {
  id: string;
  /** When it was taken (ms). */
  taken: number;
  picture: Blob;
  /** It is a film, of which `picture` is the beginning. */
  film?: Blob;
  /** How long that is (s). */
  length?: number;
}

/** A shelf has the shots that one user took of one camera; the time keeps them apart. */
const start = (shelf: string): string => `${shelf} `;

/** Fails when the phone has no room left. */
export const keepShot = (shelf: string, shot: Omit<Shot, "id">): Promise<void> => {
  const id = `${start(shelf)}${shot.taken} ${shot.film ? "film" : "picture"}`;
  return writeEntry("shots", id, { ...shot, id });
};

/** The newest first. */
export const shotsOf = async (shelf: string): Promise<Shot[]> =>
  (await readEntries<Shot>("shots", start(shelf))).reverse();

export const deleteShot = (id: string): Promise<void> => deleteEntry("shots", id);

export async function clearShelf(shelf: string): Promise<void> {
  for (const { id } of await shotsOf(shelf)) await deleteShot(id);
}
