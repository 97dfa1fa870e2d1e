import { pages, settingsViews } from "#app/navigation/registers";

settingsViews.add({
  AlarmConfigListView: () => import("./AlarmConfigListView").then((module) => module.AlarmConfigListView),
});
pages.add({ AlarmConfigPage: () => import("./AlarmConfigPage").then((module) => module.AlarmConfigPage) });
