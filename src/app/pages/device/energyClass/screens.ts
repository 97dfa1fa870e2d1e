import { pages, settingsViews } from "#app/navigation/registers";

settingsViews.add({
  ChooseDeviceClass: () => import("./ChooseDeviceClass").then((module) => module.ChooseDeviceClass),
});
pages.add({
  ClassManagePage: () => import("./ClassManagePage").then((module) => module.ClassManagePage),
  EditClassManagePage: () => import("./EditClassManagePage").then((module) => module.EditClassManagePage),
});
