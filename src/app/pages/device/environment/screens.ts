import { controlViews } from "../../../navigation/registers";

controlViews.add({
  EnvironmentStatusPage: () => import("./EnvironmentStatusPage").then((module) => module.EnvironmentStatusPage),
});
