import { controlViews } from "../../../navigation/registers";

const percents = () => import("./percentCurtains");
const operations = () => import("./operationCurtains");

controlViews.add({
  OpenCloseCurtain: () => percents().then((module) => module.OpenCloseCurtain),
  DooyaCurtain: () => percents().then((module) => module.DooyaCurtain),
  RollingDooyaCurtain: () => percents().then((module) => module.RollingDooyaCurtain),
  SingleCurtainPage: () => operations().then((module) => module.SingleCurtainPage),
  DoubleTrackCurtain: () => operations().then((module) => module.DoubleTrackCurtain),
});
