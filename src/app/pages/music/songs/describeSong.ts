import { singerOf } from "#app/automation/sceneSongs";
import { asString } from "#app/base/asString";
import { isRecord } from "#app/base/parseJson";
import type { Fields, Id } from "#app/base/records";
import { decodeBase64Content } from "#app/communication/music/decodeBase64Content";

/** Whatever a host can play, as it delivers it; it gets the same record back. */
export interface MusicMedia extends Fields {
  songId?: Id;
  songName?: string;
  mediaSrc?: string;
}

/** A room that plays nothing may say so in several ways. */
export const mediaIn = ({ media }: Fields): MusicMedia | undefined => (isRecord(media) ? media : undefined);

/** Songs, episodes and news name their title, and whom it is by, in their own ways. */
export function describeSong(media: Fields = {}) {
  const { songName, title, sectionName, categoryName, duration, picURL, picUrl } = media;
  return {
    title: asString(songName ?? title ?? sectionName),
    singer: singerOf(media) || asString(categoryName),
    seconds: Math.max(0, Math.floor(Number(asString(duration)))) || 0,
    cover: decodeBase64Content(picURL ?? picUrl) || undefined,
  };
}
