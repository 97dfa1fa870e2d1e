import { pages } from "#app/navigation/screenRegistries";

const screens = {
  SettingPage: () => import("./SettingPage").then((module) => module.SettingPage),
  AdvancedSetting: () => import("./AdvancedSetting").then((module) => module.AdvancedSetting),
  AdvancedSettingNoPush: () => import("./AdvancedSettingNoPush").then((module) => module.AdvancedSettingNoPush),
  SoundSetting: () => import("./SoundSetting").then((module) => module.SoundSetting),
  DebugFunctionsPage: () => import("./DebugFunctionsPage").then((module) => module.DebugFunctionsPage),
  PushPhoneNumberPage: () => import("./PushPhoneNumberPage").then((module) => module.PushPhoneNumberPage),
  LanguageSetting: () => import("./DisplaySetting").then((module) => module.DisplaySetting),
  TypefaceSetting: () => import("./DisplaySetting").then((module) => module.DisplaySetting),
};
pages.add(screens);

declare module "#app/navigation/PageInputs" {
  interface PageInputs extends InputsOf<typeof screens> {}
}
