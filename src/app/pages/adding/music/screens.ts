import { pages } from "#app/navigation/registers";

pages.add({
  DevicesofBackgroundMusicDevice: () =>
    import("./DevicesofBackgroundMusicDevice").then((module) => module.DevicesofBackgroundMusicDevice),
  AddBackgroundMusic: () => import("./AddBackgroundMusic").then((module) => module.AddBackgroundMusic),
});
