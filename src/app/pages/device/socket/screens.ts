import { controlViews, pages, settingsViews } from "#app/navigation/registers";

const control = () => import("./SocketControl").then((module) => module.SocketControl);
const settings = () => import("./SocketConfigView").then((module) => module.SocketConfigView);

controlViews.add({ Socket10AControl: control, Socket16AControl: control });
settingsViews.add({ Socket10AConfigView: settings, Socket16AConfigView: settings });
pages.add({
  SocketDeviceInfoPage: () => import("./SocketDeviceInfoPage").then((module) => module.SocketDeviceInfoPage),
});
