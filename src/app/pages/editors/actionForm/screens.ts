import { actionForms } from "#app/navigation/screenRegistries";

actionForms.add({
  SceneDimingLight: () => import("./LampForms").then((module) => module.SceneDimingLight),
  SceneColorLight: () => import("./LampForms").then((module) => module.SceneColorLight),
  SceneDooyaCurtain: () => import("./CurtainForms").then((module) => module.SceneDooyaCurtain),
  SceneDoubleTrackCurtain: () => import("./CurtainForms").then((module) => module.SceneDoubleTrackCurtain),
  SceneNetworkingThermostat: () => import("./LevelForms").then((module) => module.SceneNetworkingThermostat),
  SceneSonicleanNewWindController: () =>
    import("./LevelForms").then((module) => module.SceneSonicleanNewWindController),
  DLActionCommonView: () => import("./DLActionCommonView").then((module) => module.DLActionCommonView),
  SceneCommonInfraredWifi: () => import("./RemoteForms").then((module) => module.SceneCommonInfraredWifi),
  SceneCommonInfraredWifiHeater: () => import("./RemoteForms").then((module) => module.SceneCommonInfraredWifiHeater),
  SceneCommonInfraredWifiCustom: () => import("./RemoteForms").then((module) => module.SceneCommonInfraredWifiCustom),
  SceneBackgroundMusic: () => import("./SceneBackgroundMusic").then((module) => module.SceneBackgroundMusic),
  SceneCommon: () => import("./SceneCommon").then((module) => module.SceneCommon),
});
