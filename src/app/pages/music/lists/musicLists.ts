import type { Fields } from "#app/base/records";
import type { PageFor } from "#app/navigation/PageInputs";
import {
  fetchCloudSourceAlbumList,
  fetchCloudSourceAlbumSong,
  fetchCloudSourceAllCategory,
  fetchCloudSourceCategorySong,
  fetchCloudSourceDiss,
  fetchCloudSourceDissCategoryWithCompletion,
  fetchCloudSourceDissSong,
  fetchCloudSourceNewSong,
  fetchCloudSourceRadio,
  fetchCloudSourceSingerList,
  fetchCloudSourceSingerSongList,
  fetchCloudSourceTopList,
  fetchCloudSourceTopListSong,
  fetchLocalDiretory,
  fetchNewsCenterCategory,
  fetchNewsCenterNewsList,
  fetchStoryTelling,
  fetchStoryTellingCategory,
  fetchStoryTellingPlayList,
  type MusicDone,
} from "#app/platform/BackgroundMusicModule";
import { episodePlay, localPlay, type MusicPlay, newsPlay, songPlay, stationPlay } from "./musicPlays";

/** The inputs of the page of a list that an entry of another list opens. */
interface MusicListInputs {
  item: Fields;
  titleName: string;
  deviceData: Fields;
}

interface ListAsked {
  /** What the list was opened by. */
  item: Fields;
  /** Its id, as text. */
  id: string;
  roomId: string;
  /** From 1. */
  page: number;
  /** The place of the page's first record, from 0. */
  from: number;
}

export interface MusicList {
  /** Lists that open by something are called like it. */
  title?: string;
  fetch(asked: ListAsked, done: MusicDone): void;
  /** The field of `item` that holds its id; without one there is nothing to ask for. */
  id?: string;
  /** Where the reply has its records; those that come in groups are joined from this field of each group. */
  field: string;
  group?: string;
  /** A reply without that field is an empty list. */
  isOptional?: boolean;
  /** While it has no records, it says that it loads. */
  waits?: boolean;
  /** Lists without it come whole. */
  size?: number;
  isLast?(count: number, size: number): boolean;

  /** Its records are sections: each has a name and, in this field, what is shown under it. */
  section?: { name: string; entries: string };
  look: "songs" | "tiles" | "labels" | "pairs" | "charts" | "rows";
  /** The fields that are shown of an entry. Songs describe themselves. */
  name?: string;
  detail?: string;
  picture?: string;
  /** What a tap does: open another list by the entry, or play it. */
  opens?: PageFor<MusicListInputs>;
  play?: MusicPlay;
}

const shortPage = (count: number, size: number) => count < size;
const unevenPage = (count: number, size: number) => count !== size;
const emptyPage = (count: number) => count === 0;

const songs = { look: "songs", field: "list", play: songPlay } as const;

/** All lists of the cloud's catalogue, and that of the host's own songs, by the names of their pages and tabs. */
export const musicLists: Record<string, MusicList> = {
  TopListTab: {
    fetch: (_, done) => fetchCloudSourceTopList("", done),
    field: "TopListCate",
    group: "List",
    look: "charts",
    name: "name",
    picture: "picurl",
    opens: "TopListSong",
  },
  TopListSong: {
    ...songs,
    fetch: ({ item }, done) => fetchCloudSourceTopListSong(item["id"], item["date"], done),
    id: "id",
    isOptional: true,
    waits: true,
  },
  CategoryTab: {
    fetch: (_, done) => fetchCloudSourceAllCategory(done),
    field: "categories",
    group: "items",
    look: "labels",
    name: "title",
    opens: "CloudSourceAllCategoryListSong",
  },
  CloudSourceAllCategoryListSong: {
    ...songs,
    fetch: ({ item, page }, done) => fetchCloudSourceCategorySong(item["tag_id"], "time", page, done),
    id: "tag_id",
    size: 20,
    isLast: shortPage,
  },
  DissCategoryTab: {
    fetch: (_, done) => fetchCloudSourceDissCategoryWithCompletion(done),
    field: "categories",
    group: "items",
    look: "labels",
    name: "categoryName",
    opens: "DissList",
  },
  DissList: {
    fetch: ({ id, from }, done) => fetchCloudSourceDiss(id, from, from + 19, done),
    id: "categoryId",
    field: "list",
    isOptional: true,
    size: 20,
    isLast: shortPage,
    look: "tiles",
    name: "dissName",
    picture: "imgUrl",
    opens: "DissListSong",
  },
  DissListSong: {
    ...songs,
    fetch: ({ id }, done) => fetchCloudSourceDissSong(id, done),
    id: "dissId",
    waits: true,
  },
  SingerTab: {
    fetch: ({ page }, done) => fetchCloudSourceSingerList(page, "all_all", "all", done),
    field: "list",
    size: 20,
    isLast: emptyPage,
    look: "rows",
    name: "Fsinger_name",
    picture: "pic_url",
    opens: "SingerListSong",
  },
  SingerListSong: {
    ...songs,
    fetch: ({ id, from }, done) => fetchCloudSourceSingerSongList(id, from, 20, done),
    id: "Fsinger_mid",
    size: 20,
    isLast: unevenPage,
    detail: "albumName",
  },
  AlbumTab: {
    fetch: ({ page }, done) => fetchCloudSourceAlbumList(0, 0, 0, 0, 0, 20, page, done),
    field: "list",
    isOptional: true,
    size: 20,
    isLast: shortPage,
    look: "tiles",
    name: "name",
    picture: "pic_url",
    opens: "AlbumListSong",
  },
  AlbumListSong: {
    ...songs,
    fetch: ({ id }, done) => fetchCloudSourceAlbumSong(id, done),
    id: "albumMID",
    waits: true,
  },
  MusicRadioCategory: {
    title: "音乐电台",
    fetch: (_, done) => fetchCloudSourceRadio(done),
    field: "groupList",
    section: { name: "name", entries: "radioList" },
    look: "tiles",
    name: "radioName",
    picture: "radioImg",
    play: stationPlay,
  },
  NewSong: {
    ...songs,
    title: "新歌速递",
    fetch: (_, done) => fetchCloudSourceNewSong("nd", done),
    field: "songList",
  },
  StorytellingCategory: {
    title: "语言节目",
    fetch: (_, done) => fetchStoryTellingCategory(done),
    field: "categoryList",
    section: { name: "categoryName", entries: "subCategoryList" },
    look: "pairs",
    name: "categoryName",
    opens: "StorytellingList",
  },
  StorytellingList: {
    fetch: ({ id, page }, done) => fetchStoryTelling(id, page, done),
    id: "id",
    field: "mediaList",
    size: 20,
    isLast: emptyPage,
    look: "rows",
    name: "mediaName",
    picture: "pic",
    opens: "StorytellingListSong",
  },
  StorytellingListSong: {
    fetch: ({ id, page }, done) => fetchStoryTellingPlayList(id, page, 50, done),
    id: "id",
    field: "mediaPlayList",
    size: 50,
    isLast: emptyPage,
    look: "songs",
    name: "sectionName",
    play: episodePlay,
  },
  NewsCategory: {
    title: "新闻资讯",
    fetch: (_, done) => fetchNewsCenterCategory(done),
    field: "categoryList",
    look: "labels",
    name: "categoryName",
    opens: "NewsListSong",
  },
  NewsListSong: {
    fetch: ({ id, page }, done) => fetchNewsCenterNewsList(id, page, 50, done),
    id: "id",
    field: "newsList",
    size: 50,
    isLast: unevenPage,
    look: "songs",
    name: "description",
    play: newsPlay,
  },
  LocalMusic: {
    title: "本地音乐",
    fetch: ({ roomId, from }, done) => fetchLocalDiretory(roomId, "-1", from, 50, done),
    field: "mediaList",
    size: 50,
    isLast: unevenPage,
    look: "songs",
    name: "songName",
    play: localPlay,
  },
};
