import { controlViews } from "#app/navigation/registers";

controlViews.add({
  EnvironmentStatusPage: () => import("./EnvironmentStatusPage").then((module) => module.EnvironmentStatusPage),
});
