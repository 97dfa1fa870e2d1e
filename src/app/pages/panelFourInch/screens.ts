import { reportKeys } from "../../automation/panel/reportKeys";
import { fourInchTypes } from "../../catalogue/fourInch";
import { pages, settingsViews } from "../../navigation/registers";

const FourInchPage = () => import("./FourInchPage").then((module) => module.FourInchPage);
const FourInchForReport = () => import("./FourInchForReport").then((module) => module.FourInchForReport);

settingsViews.add({ LCDTouchControlFourInchPage: FourInchPage, GatewayFourInchPage: FourInchPage });

pages.add({
  AddBtnSelectType: () => import("./AddBtnSelectType").then((module) => module.AddBtnSelectType),
  ButtonAddReadyKey: () => import("./ButtonAddReadyKey").then((module) => module.ButtonAddReadyKey),
  ButtonAddElectricityMeter: () =>
    import("./ButtonAddElectricityMeter").then((module) => module.ButtonAddElectricityMeter),
});

reportKeys.add(Object.fromEntries(fourInchTypes.map((type) => [type, FourInchForReport])));
