import { pages, pageWork } from "#app/navigation/registers";

pages.add({
  BackgroundMusic: () => import("./BackgroundMusic").then((module) => module.BackgroundMusic),
  MusicPlayerPage: () => import("./MusicPlayerPage").then((module) => module.MusicPlayerPage),
});
// Also when it is left before its code has come.
pageWork.set("MusicPlayerPage", (_, { params }) => params!["closed"]);
