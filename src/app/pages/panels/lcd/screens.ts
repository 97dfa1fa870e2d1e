import { pages, settingsViews } from "#app/navigation/registers";

settingsViews.add({ LCDPage: () => import("./LCDPage").then((module) => module.LCDPage) });
pages.add({
  LCDButtonEditPage: () => import("./LCDButtonEditPage").then((module) => module.LCDButtonEditPage),
  SpecialScreenConfigDev: () => import("./SpecialScreenConfigDev").then((module) => module.SpecialScreenConfigDev),
  LCDSendMessageView: () => import("./LCDSendMessageView").then((module) => module.LCDSendMessageView),
});
