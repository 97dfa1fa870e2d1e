import { pages } from "#app/navigation/screenRegistries";

const screens = {
  MessageCenter: () => import("./MessageCenter").then((module) => module.MessageCenter),
  EzvizAlarmCenter: () => import("./EzvizAlarmCenter").then((module) => module.EzvizAlarmCenter),
  SystemMessagePage: () => import("./SystemMessagePage").then((module) => module.SystemMessagePage),
  SystemMessageDetailPage: () => import("./SystemMessageDetailPage").then((module) => module.SystemMessageDetailPage),
  DeviceReplaceList: () => import("./DeviceReplaceList").then((module) => module.DeviceReplaceList),
};
pages.add(screens);

declare module "#app/navigation/PageInputs" {
  interface PageInputs extends InputsOf<typeof screens> {}
}
