import { singerOf } from "#app/automation/sceneSongs";
import { asString } from "#app/base/asString";
import { isRecord } from "#app/base/parseJson";
import type { Fields, Id } from "#app/base/records";
import { decodeBase64Content } from "#app/communication/music/decodeBase64Content";

/** Anything that a host can play. It needs the same record that it has sent. */
export interface MusicMedia extends Fields {
  songId?: Id;
  songName?: string;
  mediaSrc?: string;
}

/** Returns the media in a reply, `undefined` if nothing is playing, which hosts report in several ways. */
export const currentMediaIn = ({ media }: Fields): MusicMedia | undefined => (isRecord(media) ? media : undefined);

/** Returns the texts, length and cover of songs, episodes and news, which have different fields for these. */
export function describeSong(media: Fields = {}) {
  const { songName, title, sectionName, categoryName, duration, picURL, picUrl } = media;
  return {
    title: asString(songName ?? title ?? sectionName),
    singer: singerOf(media) || asString(categoryName),
    seconds: Math.max(0, Math.floor(Number(asString(duration)))) || 0,
    cover: decodeBase64Content(picURL ?? picUrl) || undefined,
  };
}
