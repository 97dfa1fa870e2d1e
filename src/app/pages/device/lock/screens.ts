import { controlViews, settingsViews } from "#app/navigation/screenRegistries";

settingsViews.add({ SmartLock: () => import("./SmartLock").then((module) => module.SmartLock) });
controlViews.add({
  SmartLockControlPage: () => import("./SmartLockControlPage").then((module) => module.SmartLockControlPage),
});
