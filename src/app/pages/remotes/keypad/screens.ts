import { controlViews, pages } from "#app/navigation/registers";

const match = () => import("./KeypadMatchPage").then((module) => module.KeypadMatchPage);
const remotes = () => import("./keypadRemotes");

pages.add({
  NewTVMatchPage: match,
  NewTVBoxMatchPage: match,
  NewFanMatchPage: match,
  NewTVConPage: () => remotes().then((module) => module.NewTVConPage),
  NewTVBoxConPage: () => remotes().then((module) => module.NewTVBoxConPage),
  NewFanConPage: () => remotes().then((module) => module.NewFanConPage),
});

controlViews.add({
  NewInfraredTV: () => remotes().then((module) => module.NewInfraredTV),
  NewInfraredTVBox: () => remotes().then((module) => module.NewInfraredTVBox),
  NewInfraredFan: () => remotes().then((module) => module.NewInfraredFan),
});
