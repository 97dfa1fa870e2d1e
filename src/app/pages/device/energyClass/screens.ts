import { pages, settingsViews } from "#app/navigation/screenRegistries";

settingsViews.add({
  ChooseDeviceClass: () => import("./ChooseDeviceClass").then((module) => module.ChooseDeviceClass),
});
const screens = {
  ClassManagePage: () => import("./ClassManagePage").then((module) => module.ClassManagePage),
  EditClassManagePage: () => import("./EditClassManagePage").then((module) => module.EditClassManagePage),
};
pages.add(screens);

declare module "#app/navigation/PageInputs" {
  interface PageInputs extends InputsOf<typeof screens> {}
}
