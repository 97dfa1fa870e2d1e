import { pages, settingsViews } from "../../../navigation/registers";

settingsViews.add({
  VirtualConfigView: () => import("./VirtualConfigView").then((module) => module.VirtualConfigView),
});
pages.add({ AddNewVirtualPage: () => import("./AddNewVirtualPage").then((module) => module.AddNewVirtualPage) });
