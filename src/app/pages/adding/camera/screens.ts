import { pages } from "#app/navigation/screenRegistries";

const screens = {
  AddEzvizCamera: () => import("./AddEzvizCamera").then((module) => module.AddEzvizCamera),
  EzvizConfigNetPage: () => import("./EzvizConfigNetPage").then((module) => module.EzvizConfigNetPage),
  AddCameraw: () => import("./AddCamera").then((module) => module.AddCamera),
  LeChangeConfigWifiPage: () => import("./LeChangeConfigWifiPage").then((module) => module.LeChangeConfigWifiPage),
  CameraInitPage: () => import("./CameraInitPage").then((module) => module.CameraInitPage),
  CamePasswordCheckPage: () => import("./CamePasswordCheckPage").then((module) => module.CamePasswordCheckPage),
  LechangeSelectWifiPage: () => import("./LechangeSelectWifiPage").then((module) => module.LechangeSelectWifiPage),
  LechangeConnectWifiPages: () =>
    import("./LechangeConnectWifiPages").then((module) => module.LechangeConnectWifiPages),
};
pages.add(screens);

declare module "#app/navigation/PageInputs" {
  interface PageInputs extends InputsOf<typeof screens> {}
}
