import { controlViews, pages, settingsViews } from "#app/navigation/screenRegistries";

const control = () => import("./SocketControl").then((module) => module.SocketControl);
const settings = () => import("./SocketConfigView").then((module) => module.SocketConfigView);

controlViews.add({ Socket10AControl: control, Socket16AControl: control });
settingsViews.add({ Socket10AConfigView: settings, Socket16AConfigView: settings });
const screens = {
  SocketDeviceInfoPage: () => import("./SocketDeviceInfoPage").then((module) => module.SocketDeviceInfoPage),
};
pages.add(screens);

declare module "#app/navigation/PageInputs" {
  interface PageInputs extends InputsOf<typeof screens> {}
}
