import { controlViews } from "#app/navigation/screenRegistries";

controlViews.add({
  EnvironmentStatusPage: () => import("./EnvironmentStatusPage").then((module) => module.EnvironmentStatusPage),
});
