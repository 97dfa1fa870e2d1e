import { pages, settingsViews } from "#app/navigation/screenRegistries";

settingsViews.add({ LCDPage: () => import("./LCDPage").then((module) => module.LCDPage) });
const screens = {
  LCDButtonEditPage: () => import("./LCDButtonEditPage").then((module) => module.LCDButtonEditPage),
  SpecialScreenConfigDev: () => import("./SpecialScreenConfigDev").then((module) => module.SpecialScreenConfigDev),
  LCDSendMessageView: () => import("./LCDSendMessageView").then((module) => module.LCDSendMessageView),
};
pages.add(screens);

declare module "#app/navigation/PageInputs" {
  interface PageInputs extends InputsOf<typeof screens> {}
}
