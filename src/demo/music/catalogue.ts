import type { Fields } from "#app/base/records";
import { coverImage } from "./coverImage";
import { pageOf, sliceOf } from "./parts";
import {
  ALBUM_COUNT,
  albumName,
  type BilingualText,
  containsWords,
  findSongs,
  inHomeLanguage,
  joinTexts,
  localSongs,
  randomSongs,
  SINGER_COUNT,
  singerName,
  songDuration,
  songsOfAlbum,
  songsOfSinger,
  songTitle,
} from "./songs";
import { toInteger } from "./toInteger";

interface Group {
  name: BilingualText;
  items: BilingualText[];
}

const STYLES: Group[] = [
  {
    name: ["风格", "Styles"],
    items: [
      ["流行", "Pop"],
      ["民谣", "Folk"],
      ["摇滚", "Rock"],
      ["爵士", "Jazz"],
      ["古典", "Classical"],
      ["电子", "Electronic"],
      ["轻音乐", "Easy listening"],
      ["儿歌", "Nursery rhymes"],
    ],
  },
  {
    name: ["场景", "Moments"],
    items: [
      ["放松", "Relaxing"],
      ["专注", "Focus"],
      ["运动", "Workout"],
      ["睡前", "Bedtime"],
      ["驾车", "Driving"],
      ["聚会", "Party"],
      ["下厨", "Cooking"],
    ],
  },
];

const CHARTS: Group[] = [
  {
    name: ["巅峰榜", "Top charts"],
    items: [
      ["热歌榜", "Hot songs"],
      ["新歌榜", "New songs"],
      ["飙升榜", "Rising"],
      ["民谣榜", "Folk"],
    ],
  },
  {
    name: ["特色榜", "Special charts"],
    items: [
      ["影视金曲榜", "Film songs"],
      ["轻音乐榜", "Easy listening"],
      ["经典老歌榜", "Golden oldies"],
      ["儿歌榜", "Nursery rhymes"],
    ],
  },
];

const STORIES: Group[] = [
  {
    name: ["有声书", "Audiobooks"],
    items: [
      ["悬疑", "Mystery"],
      ["历史", "History"],
      ["科幻", "Science fiction"],
      ["旅行", "Travel"],
    ],
  },
  {
    name: ["儿童", "Children"],
    items: [
      ["童话", "Fairy tales"],
      ["寓言", "Fables"],
      ["自然", "Nature"],
      ["睡前故事", "Bedtime stories"],
    ],
  },
];

const NEWS: BilingualText[] = [
  ["本地", "Local"],
  ["文化", "Culture"],
  ["科技", "Technology"],
  ["体育", "Sport"],
  ["生活", "Living"],
];
const PLACES: BilingualText[] = [
  ["湖畔公园", "The lakeside park"],
  ["城南图书馆", "The southern library"],
  ["新地铁站", "The new metro station"],
  ["老码头", "The old pier"],
  ["市立美术馆", "The city gallery"],
  ["山间步道", "The mountain trail"],
  ["儿童剧场", "The children's theatre"],
  ["植物园", "The botanical garden"],
];
const EVENTS: BilingualText[] = [
  ["今天开放", "opens today"],
  ["延长开放时间", "stays open longer"],
  ["迎来第一批客人", "welcomes its first guests"],
  ["周末举行音乐会", "holds a concert this weekend"],
  ["换上新灯光", "has new lights"],
  ["推出亲子活动", "invites families"],
  ["获得设计奖", "wins a design award"],
  ["招募志愿者", "looks for volunteers"],
];

const STATIONS = 6;

const times = <T>(count: number, make: (index: number) => T): T[] => Array.from({ length: count }, (_, at) => make(at));

/** Returns the groups with their items, which are numbered from 1 across all groups. */
function numbered(
  groups: Group[],
  item: (name: string, number: number) => Fields,
): { name: string; items: Fields[] }[] {
  let number = 0;
  return groups.map(({ name, items }) => ({
    name: inHomeLanguage(name),
    items: items.map((word) => {
      number += 1;
      return item(inHomeLanguage(word), number);
    }),
  }));
}

const categories = (idField: string, nameField: string): Fields => ({
  categories: numbered(STYLES, (name, number) => ({ [idField]: number, [nameField]: name })),
});

function chart(name: string, id: number): Fields {
  const songList = randomSongs(id, 3).map(({ songName, singer }) => ({ song: songName, singer: singer[0].name }));
  return { id, date: "2027-01-01", name, picurl: coverImage(id), songList };
}

const playlist = (category: number, index: number): Fields => {
  const number = category * 32 + index;
  return { dissId: number, dissName: songTitle(number), imgUrl: coverImage(number) };
};

const programme = (category: number, index: number): Fields => {
  const number = category * 32 + index;
  return { id: number, mediaName: songTitle(575 - number), pic: coverImage(number + 3) };
};

const episode = (programmeId: number, index: number): Fields => {
  const id = 100_000 + programmeId * 100 + index;
  const sectionName = joinTexts([`第${index + 1}集 `, `Episode ${index + 1}:`], [songTitle(index), songTitle(index)]);
  const categoryName = songTitle(575 - programmeId);
  const own = {
    id,
    songId: id,
    sectionName,
    categoryName,
    duration: 2 * songDuration(index),
    picUrl: coverImage(programmeId + 3),
  };
  return { ...own, mediaSrc: "cloudStoryTelling" };
};

const newsItem = (category: number, index: number): Fields => {
  const id = 500_000 + category * 100 + index;
  const at = (index + category * 9) % (PLACES.length * EVENTS.length);
  const title = joinTexts(PLACES[at % PLACES.length], EVENTS[(at + Math.floor(at / PLACES.length)) % EVENTS.length]);
  const categoryName = inHomeLanguage(NEWS[category - 1]);
  return { id, songId: id, title, description: title, categoryName, duration: 60 + index, mediaSrc: "cloudNews" };
};

/** The songs of a radio station, in the order in which it plays them. */
export const radioSongs = (station: unknown): Fields[] => randomSongs(toInteger(station, 1, 15) + 60, 20);

/** All requests to the catalogue, which is the same for every room. Each list has more than one page. */
export const catalogueReplies: Record<string, (...args: unknown[]) => Fields> = {
  fetchCloudSourceTopList: () => ({
    TopListCate: numbered(CHARTS, chart).map(({ name, items }) => ({ GroupName: name, List: items })),
  }),
  fetchCloudSourceTopListSong: (id) => ({ list: randomSongs(toInteger(id, 1, 8), 50) }),
  fetchCloudSourceAllCategory: () => categories("tag_id", "title"),
  fetchCloudSourceCategorySong: (id, _order, page) => ({
    list: pageOf(randomSongs(toInteger(id, 1, 15) + 20, 45), page),
  }),
  fetchCloudSourceDissCategoryWithCompletion: () => categories("categoryId", "categoryName"),
  fetchCloudSourceDiss: (id, first, last) => ({
    list: times(32, (index) => playlist(toInteger(id, 1, 15), index)).slice(toInteger(first), toInteger(last) + 1),
  }),
  fetchCloudSourceDissSong: (id) => ({ list: randomSongs(toInteger(id, 1) + 40, 24) }),
  fetchCloudSourceSingerList: (page) => ({
    list: pageOf(
      times(SINGER_COUNT, (singer) => ({
        Fsinger_mid: `S${singer}`,
        Fsinger_name: singerName(singer),
        pic_url: coverImage(2 * singer),
      })),
      page,
    ),
  }),
  fetchCloudSourceSingerSongList: (mid, offset, count) => ({
    list: sliceOf(songsOfSinger(toInteger(String(mid).slice(1), 0, SINGER_COUNT - 1)), offset, count),
  }),
  fetchCloudSourceAlbumList: (_area, _genre, _type, _year, _company, size, page) => ({
    list: pageOf(
      times(ALBUM_COUNT, (album) => ({ albumMID: `A${album}`, name: albumName(album), pic_url: coverImage(album) })),
      page,
      size,
    ),
  }),
  fetchCloudSourceAlbumSong: (mid) => ({ list: songsOfAlbum(toInteger(String(mid).slice(1), 0, ALBUM_COUNT - 1)) }),
  fetchCloudSourceRadio: () => ({
    groupList: numbered(STYLES, (radioName, radioId) => ({
      radioId,
      radioName,
      radioImg: coverImage(radioId + 1),
    })).map(({ name, items }) => ({ name, radioList: items.slice(0, STATIONS) })),
  }),
  fetchCloudSourceNewSong: () => ({ songList: randomSongs(11, 40) }),
  fetchStoryTellingCategory: () => ({
    categoryList: numbered(STORIES, (categoryName, id) => ({ id, categoryName })).map(({ name, items }) => ({
      categoryName: name,
      subCategoryList: items,
    })),
  }),
  fetchStoryTelling: (id, page) => ({
    mediaList: pageOf(
      times(32, (index) => programme(toInteger(id, 1, 8), index)),
      page,
    ),
  }),
  fetchStoryTellingPlayList: (id, page, size) => ({
    mediaPlayList: pageOf(
      times(70, (index) => episode(toInteger(id, 1), index)),
      page,
      size,
    ),
  }),
  fetchNewsCenterCategory: () => ({
    categoryList: NEWS.map((name, at) => ({ id: at + 1, categoryName: inHomeLanguage(name) })),
  }),
  fetchNewsCenterNewsList: (id, page, size) => ({
    newsList: pageOf(
      times(64, (index) => newsItem(toInteger(id, 1, NEWS.length), index)),
      page,
      size,
    ),
  }),
  fetchCloudSourceSearchSong: (words) => ({ list: findSongs(String(words)) }),
  // The songs have no lyrics, so this searches their titles.
  fetchCloudSourceSearchLyric: (words) => ({ list: findSongs(String(words)).slice(0, 5) }),
  fetchLocalMusicSearchList: (words, offset, count) => {
    const found = localSongs().filter(({ songName }) => containsWords(songName, String(words)));
    return { mediaList: sliceOf(found, offset, count) };
  },
};
