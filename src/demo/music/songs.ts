import type { Fields } from "#app/base/records";
import { inCurrentLanguage } from "../language/inLanguage";
import { coverImage } from "./coverImage";

/** A text in Chinese and English. */
export type BilingualText = readonly [string, string];

const pairs = (text: string): BilingualText[] =>
  text.split(", ").map((pair) => {
    const [chinese, ...english] = pair.split(" ");
    return [chinese, english.join(" ")];
  });

const WHEN_OR_WHERE = pairs(
  "清晨 Morning, 海边 Seaside, 细雨 Rainy, 月下 Moonlit, 盛夏 Summer, 山间 Mountain, 黄昏 Evening, 蓝色 Blue, 初雪 Snowy, 湖畔 Lakeside, 午后 Afternoon, 城南 Southern, 星空 Starlit, 深秋 Autumn, 林中 Forest, 金色 Golden, 午夜 Midnight, 远方 Distant, 晴朗 Sunny, 老街 Old Town, 初春 Spring, 城北 Northern, 多云 Cloudy, 故乡 Hometown",
);
const WHAT = pairs(
  "灯塔 Lighthouse, 漫步 Walk, 书店 Bookshop, 圆舞曲 Waltz, 单车 Bicycle, 回声 Echo, 列车 Train, 小夜曲 Serenade, 来信 Letter, 码头 Pier, 咖啡 Coffee, 歌谣 Ballad, 屋顶 Rooftop, 风筝 Kite, 小路 Path, 摇篮曲 Lullaby, 纸船 Paper Boat, 花园 Garden, 邮差 Postman, 舞步 Dance, 车站 Station, 茶馆 Teahouse, 窗台 Window, 假日 Holiday",
);
const BANDS = pairs(
  "北窗 North Window, 纸飞机 Paper Plane, 蓝鲸 Blue Whale, 夜灯 Night Lamp, 山雀 Titmouse, 橘子 Orange",
);
const FORMS = pairs("乐队 Band, 合唱团 Choir, 三重奏 Trio, 四重奏 Quartet");

const ROW = WHEN_OR_WHERE.length;
const SONG_COUNT = ROW * WHAT.length;

export const inHomeLanguage = ([chinese, english]: BilingualText): string => inCurrentLanguage(chinese, english);
export const joinTexts = (first: BilingualText, second: BilingualText): string =>
  inCurrentLanguage(first[0] + second[0], `${first[1]} ${second[1]}`);

/** Every number below `SONG_COUNT` has a different title. */
export const songTitle = (number: number): string =>
  joinTexts(WHEN_OR_WHERE[number % ROW], WHAT[(number + Math.floor(number / ROW)) % WHAT.length]);

export const SINGER_COUNT = BANDS.length * FORMS.length;
const singerOf = (number: number): number => (5 * number + 11 * Math.floor(number / ROW)) % SINGER_COUNT;
export const singerName = (singer: number): string =>
  joinTexts(BANDS[singer % BANDS.length], FORMS[Math.floor(singer / BANDS.length)]);

/** Two for each singer. */
export const ALBUM_COUNT = 2 * SINGER_COUNT;
const albumOf = (number: number): number => 2 * singerOf(number) + (Math.floor(number / ROW) % 2);
export const albumName = (album: number): string =>
  joinTexts(WHEN_OR_WHERE[album >> 1], album % 2 ? ["现场", "Live"] : ["精选", "Collection"]);

export const songDuration = (number: number): number => 150 + ((number * 37) % 150);

function song(number: number): Fields {
  return {
    songId: 1001 + number,
    mid: `M${1001 + number}`,
    songName: songTitle(number),
    singer: [{ name: singerName(singerOf(number)) }],
    albumName: albumName(albumOf(number)),
    duration: songDuration(number),
    picUrl: coverImage(albumOf(number)),
    mediaSrc: "cloudMusic",
  };
}

const everyNumber = Array.from({ length: SONG_COUNT }, (_, number) => number);

/** Returns `count` different songs, always the same for the same seed. */
export const randomSongs = (seed: number, count: number): Fields[] =>
  everyNumber.slice(0, count).map((index) => song((seed * 31 + index * 7) % SONG_COUNT));

export const songsOfSinger = (singer: number): Fields[] =>
  everyNumber.filter((number) => singerOf(number) === singer).map(song);
export const songsOfAlbum = (album: number): Fields[] =>
  everyNumber.filter((number) => albumOf(number) === album).map(song);

/** Returns songs whose title or singer contains these words. */
export const findSongs = (words: string): Fields[] =>
  everyNumber
    .filter((number) => containsWords(`${songTitle(number)} ${singerName(singerOf(number))}`, words))
    .slice(0, 20)
    .map(song);

export const containsWords = (name: string, words: string): boolean =>
  words.trim() !== "" && name.toLowerCase().includes(words.trim().toLowerCase());

/** Music that users have stored on the host. */
export const localSongs = (): Fields[] =>
  everyNumber.slice(0, 70).map((index) => {
    const number = SONG_COUNT - 1 - index * 5;
    return {
      songId: 9001 + index,
      songName: songTitle(number) + inCurrentLanguage("（家庭录音）", " (home recording)"),
      singer: [{ name: inCurrentLanguage("我们", "Us") }],
      duration: songDuration(number),
      mediaSrc: "localMusic",
    };
  });
