import { pages, settingsViews } from "#app/navigation/registers";

settingsViews.add({
  VirtualConfigBackgroungMusicView: () =>
    import("./VirtualConfigBackgroungMusicView").then((module) => module.VirtualConfigBackgroungMusicView),
  VirtualConfigView: () => import("./VirtualConfigView").then((module) => module.VirtualConfigView),
  VRVVirtualConfigView: () => import("./VRVVirtualConfigView").then((module) => module.VRVVirtualConfigView),
});
pages.add({ AddNewVirtualPage: () => import("./AddNewVirtualPage").then((module) => module.AddNewVirtualPage) });
