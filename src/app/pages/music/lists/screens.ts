import { pages } from "#app/navigation/screenRegistries";

const loadList = () => import("./MusicListPage").then((module) => module.MusicListPage);

const screens = {
  CloudMusicTabs: () => import("./CloudMusicTabs").then((module) => module.CloudMusicTabs),
  TopListSong: loadList,
  CloudSourceAllCategoryListSong: loadList,
  DissList: loadList,
  DissListSong: loadList,
  SingerListSong: loadList,
  AlbumListSong: loadList,
  MusicRadioCategory: loadList,
  NewSong: loadList,
  StorytellingCategory: loadList,
  StorytellingList: loadList,
  StorytellingListSong: loadList,
  NewsCategory: loadList,
  NewsListSong: loadList,
  LocalMusic: loadList,
};
pages.add(screens);

declare module "#app/navigation/PageInputs" {
  interface PageInputs extends InputsOf<typeof screens> {}
}
