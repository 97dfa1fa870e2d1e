import { reportKeys } from "#app/automation/panel/reportKeys";
import { pages, settingsViews } from "#app/navigation/screenRegistries";

const FourInchPage = () => import("./FourInchPage").then((module) => module.FourInchPage);

settingsViews.add({ LCDTouchControlFourInchPage: FourInchPage, GatewayFourInchPage: FourInchPage });

const screens = {
  AddBtnSelectType: () => import("./AddBtnSelectType").then((module) => module.AddBtnSelectType),
  ButtonAddReadyKey: () => import("./ButtonAddReadyKey").then((module) => module.ButtonAddReadyKey),
  ButtonAddElectricityMeter: () =>
    import("./ButtonAddElectricityMeter").then((module) => module.ButtonAddElectricityMeter),
};
pages.add(screens);

reportKeys.add({ FourInchForReport: () => import("./FourInchForReport").then((module) => module.FourInchForReport) });

declare module "#app/navigation/PageInputs" {
  interface PageInputs extends InputsOf<typeof screens> {}
}
