import { pages, settingsViews } from "#app/navigation/screenRegistries";

settingsViews.add({
  AlarmConfigListView: () => import("./AlarmConfigListView").then((module) => module.AlarmConfigListView),
});
const screens = {
  AlarmConfigPage: () => import("./AlarmConfigPage").then((module) => module.AlarmConfigPage),
};
pages.add(screens);

declare module "#app/navigation/PageInputs" {
  interface PageInputs extends InputsOf<typeof screens> {}
}
