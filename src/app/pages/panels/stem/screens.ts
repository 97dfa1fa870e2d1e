import { pages, settingsViews } from "#app/navigation/screenRegistries";

settingsViews.add({
  FourStemNode: () => import("./FourStemNode").then((module) => module.FourStemNode),
  FourStemNodeNew: () => import("./FourStemNodeNew").then((module) => module.FourStemNodeNew),
});
const screens = {
  FourStemNodeEditPage: () => import("./FourStemNodeEditPage").then((module) => module.FourStemNodeEditPage),
  FourStemNodeEditPageNew: () => import("./FourStemNodeEditPageNew").then((module) => module.FourStemNodeEditPageNew),
  FourStemNodeScenePageNew: () =>
    import("./FourStemNodeScenePageNew").then((module) => module.FourStemNodeScenePageNew),
  ReportDeviceSelectPage: () => import("./ReportDeviceSelectPage").then((module) => module.ReportDeviceSelectPage),
};
pages.add(screens);

declare module "#app/navigation/PageInputs" {
  interface PageInputs extends InputsOf<typeof screens> {}
}
