import { pages, settingsViews } from "#app/navigation/screenRegistries";

settingsViews.add({
  VirtualConfigBackgroungMusicView: () =>
    import("./VirtualConfigBackgroungMusicView").then((module) => module.VirtualConfigBackgroungMusicView),
  VirtualConfigView: () => import("./VirtualConfigView").then((module) => module.VirtualConfigView),
  VRVVirtualConfigView: () => import("./VRVVirtualConfigView").then((module) => module.VRVVirtualConfigView),
});
const screens = {
  AddNewVirtualPage: () => import("./AddNewVirtualPage").then((module) => module.AddNewVirtualPage),
};
pages.add(screens);

declare module "#app/navigation/PageInputs" {
  interface PageInputs extends InputsOf<typeof screens> {}
}
