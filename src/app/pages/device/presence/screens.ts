import { settingsViews } from "#app/navigation/screenRegistries";

settingsViews.add({
  BodyInfrared: () => import("./BodyInfrared").then((module) => module.BodyInfrared),
  BodyInfraredSensorConfig: () =>
    import("./BodyInfraredSensorConfig").then((module) => module.BodyInfraredSensorConfig),
  BodyInfraredMEXUDORConfig: () =>
    import("./BodyInfraredMEXUDORConfig").then((module) => module.BodyInfraredMEXUDORConfig),
});
