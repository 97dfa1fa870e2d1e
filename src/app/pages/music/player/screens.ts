import { pages } from "../../../navigation/registers";

pages.add({
  BackgroundMusic: () => import("./BackgroundMusic").then((module) => module.BackgroundMusic),
  MusicPlayerPage: () => import("./MusicPlayerPage").then((module) => module.MusicPlayerPage),
});
