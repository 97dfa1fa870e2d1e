import { pages, settingsViews } from "../../../navigation/registers";

settingsViews.add({
  VirtualConfigView: () => import("./VirtualConfigView").then((module) => module.VirtualConfigView),
  VRVVirtualConfigView: () => import("./VRVVirtualConfigView").then((module) => module.VRVVirtualConfigView),
});
pages.add({ AddNewVirtualPage: () => import("./AddNewVirtualPage").then((module) => module.AddNewVirtualPage) });
