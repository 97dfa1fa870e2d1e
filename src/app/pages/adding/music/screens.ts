import { pages } from "#app/navigation/screenRegistries";

const screens = {
  DevicesofBackgroundMusicDevice: () =>
    import("./DevicesofBackgroundMusicDevice").then((module) => module.DevicesofBackgroundMusicDevice),
  AddBackgroundMusic: () => import("./AddBackgroundMusic").then((module) => module.AddBackgroundMusic),
};
pages.add(screens);

declare module "#app/navigation/PageInputs" {
  interface PageInputs extends InputsOf<typeof screens> {}
}
