import { singerOf } from "../../../automation/sceneSongs";
import type { Fields, Id } from "../../../base/records";

/** Whatever a host can play, as it delivers it; it gets the same record back. */
export interface MusicMedia extends Fields {
  songId?: Id;
  songName?: string;
  mediaSrc?: string;
}

/** Addresses of pictures come packed as base64; one that can't be read is none. */
export function pictureAddress(packed: unknown): string | undefined {
  if (typeof packed !== "string" || !packed) return undefined;
  try {
    return new TextDecoder().decode(Uint8Array.from(atob(packed), (letter) => letter.charCodeAt(0)));
  } catch {
    return undefined;
  }
}

/** Songs, episodes and news name their title, and whom it is by, in their own ways. */
export function describeSong(media: Fields = {}) {
  const { songName, title, sectionName, categoryName, duration, picURL, picUrl } = media;
  return {
    title: String(songName ?? title ?? sectionName ?? ""),
    singer: singerOf(media) || String(categoryName ?? ""),
    seconds: Math.max(0, Math.floor(Number(duration))) || 0,
    cover: pictureAddress(picURL ?? picUrl),
  };
}
