import { controlViews, settingsViews } from "#app/navigation/screenRegistries";

const alarms = () => import("./alarmPages");
const wifi = () => import("./WifiConfigView").then((module) => module.WifiConfigView);

controlViews.add({
  SmokeAlarmControlPage: () => alarms().then((module) => module.SmokeAlarmControlPage),
  WaterAlarmControlPage: () => alarms().then((module) => module.WaterAlarmControlPage),
  SOSAlarmControlPage: () => alarms().then((module) => module.SOSAlarmControlPage),
  GasAlarmControlPage: () => import("./GasAlarmControlPage").then((module) => module.GasAlarmControlPage),
});

settingsViews.add({ SmokeConfigView: wifi, GasConfigView: wifi, WaterConfigView: wifi, SOSAlarmConfigView: wifi });
