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
import {
  episodePlayback,
  localPlayback,
  type MusicPlayback,
  newsPlayback,
  songPlayback,
  stationPlayback,
} from "./musicPlaybacks";

/** Inputs of a list's page, if an entry of another list opens it. */
interface MusicListInputs {
  item: Fields;
  titleName: string;
  deviceData: Fields;
}

interface ListRequest {
  /** The entry that opened the list. */
  item: Fields;
  /** Id of that entry, as a string. */
  id: string;
  roomId: string;
  /** Page number, from 1. */
  page: number;
  /** Index of the page's first record, from 0. */
  from: number;
}

export interface MusicList {
  /** Title of the list. Defaults to the name of the entry that opened it. */
  title?: string;
  fetch(asked: ListRequest, done: MusicDone): void;
  /** Field of `item` that contains its id. If it has no value, nothing is requested. */
  id?: string;
  /**
   * Field of the reply that contains the records, or groups of them. `group` is the field of the records in a group.
   */
  field: string;
  group?: string;
  /** Treats a reply without `field` as an empty list. */
  isOptional?: boolean;
  /** Shows an empty list as loading. */
  showsEmptyAsLoading?: boolean;
  /** Records per page. If omitted, the list has only one page. */
  size?: number;
  isLast?(count: number, size: number): boolean;

  /** Set if the records are sections: the fields of a section with its name and its entries. */
  section?: { name: string; entries: string };
  look: "songs" | "tiles" | "labels" | "pairs" | "charts" | "rows";
  /** Fields of an entry that are shown. Songs without `name` use `describeSong`. */
  name?: string;
  detail?: string;
  picture?: string;
  /** Action of a tap on an entry: open another list, or `play` the entry. */
  opens?: PageFor<MusicListInputs>;
  play?: MusicPlayback;
}

const shortPage = (count: number, size: number) => count < size;
const unevenPage = (count: number, size: number) => count !== size;
const emptyPage = (count: number) => count === 0;

const songs = { look: "songs", field: "list", play: songPlayback } as const;

/** All lists of the cloud's catalog, and that of the host's own songs, by the names of their pages and tabs. */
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
    showsEmptyAsLoading: true,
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
    showsEmptyAsLoading: true,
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
    showsEmptyAsLoading: true,
  },
  MusicRadioCategory: {
    title: "音乐电台",
    fetch: (_, done) => fetchCloudSourceRadio(done),
    field: "groupList",
    section: { name: "name", entries: "radioList" },
    look: "tiles",
    name: "radioName",
    picture: "radioImg",
    play: stationPlayback,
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
    play: episodePlayback,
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
    play: newsPlayback,
  },
  LocalMusic: {
    title: "本地音乐",
    fetch: ({ roomId, from }, done) => fetchLocalDiretory(roomId, "-1", from, 50, done),
    field: "mediaList",
    size: 50,
    isLast: unevenPage,
    look: "songs",
    name: "songName",
    play: localPlayback,
  },
};
