import { pages } from "#app/navigation/registers";

pages.add({
  MessageCenter: () => import("./MessageCenter").then((module) => module.MessageCenter),
  EzvizAlarmCenter: () => import("./EzvizAlarmCenter").then((module) => module.EzvizAlarmCenter),
  SystemMessagePage: () => import("./SystemMessagePage").then((module) => module.SystemMessagePage),
  SystemMessageDetailPage: () => import("./SystemMessageDetailPage").then((module) => module.SystemMessageDetailPage),
  DeviceReplaceList: () => import("./DeviceReplaceList").then((module) => module.DeviceReplaceList),
});
