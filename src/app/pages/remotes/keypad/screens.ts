import { controlViews, pages } from "#app/navigation/screenRegistries";

const match = () => import("./KeypadMatchPage").then((module) => module.KeypadMatchPage);
const remotes = () => import("./keypadRemotes");

const screens = {
  NewTVMatchPage: match,
  NewTVBoxMatchPage: match,
  NewFanMatchPage: match,
  NewTVConPage: () => remotes().then((module) => module.NewTVConPage),
  NewTVBoxConPage: () => remotes().then((module) => module.NewTVBoxConPage),
  NewFanConPage: () => remotes().then((module) => module.NewFanConPage),
};
pages.add(screens);

controlViews.add({
  NewInfraredTV: () => remotes().then((module) => module.NewInfraredTV),
  NewInfraredTVBox: () => remotes().then((module) => module.NewInfraredTVBox),
  NewInfraredFan: () => remotes().then((module) => module.NewInfraredFan),
});

declare module "#app/navigation/PageInputs" {
  interface PageInputs extends InputsOf<typeof screens> {}
}
