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

/** The serial number keeps the cameras apart, the time their shots. */
const start = (camera: string): string => `${camera} `;

/** Fails when the phone has no room left. */
export const keepShot = (camera: string, shot: Omit<Shot, "id">): Promise<void> => {
  const id = `${start(camera)}${shot.taken} ${shot.film ? "film" : "picture"}`;
  return writeEntry("shots", id, { ...shot, id });
};

/** Those of one camera, the newest first. */
export const shotsOf = async (camera: string): Promise<Shot[]> =>
  (await readEntries<Shot>("shots", start(camera))).reverse();

export const deleteShot = (id: string): Promise<void> => deleteEntry("shots", id);
