import { controlViews, settingsViews } from "#app/navigation/screenRegistries";

const percents = () => import("./percentCurtains");
const operations = () => import("./operationCurtains");

controlViews.add({
  OpenCloseCurtain: () => percents().then((module) => module.OpenCloseCurtain),
  DooyaCurtain: () => percents().then((module) => module.DooyaCurtain),
  RollingDooyaCurtain: () => percents().then((module) => module.RollingDooyaCurtain),
  SingleCurtainPage: () => operations().then((module) => module.SingleCurtainPage),
  DoubleTrackCurtain: () => operations().then((module) => module.DoubleTrackCurtain),
});

settingsViews.add({
  SpecialCurtain: () => import("./SpecialCurtain").then((module) => module.SpecialCurtain),
  OpenCloseCurtainEdit: () => import("./OpenCloseCurtainEdit").then((module) => module.OpenCloseCurtainEdit),
});
