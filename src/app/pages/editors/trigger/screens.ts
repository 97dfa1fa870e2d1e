import { pages, triggerPickers } from "#app/navigation/screenRegistries";

const screens = {
  DLTriggerSelectPage: () => import("./DLTriggerSelectPage").then((module) => module.DLTriggerSelectPage),
};
pages.add(screens);

triggerPickers.add({
  OtherDeviceLinkPage: () => import("./OtherDeviceLinkPage").then((module) => module.OtherDeviceLinkPage),
  DeviceLinkageTriggerSmartLock: () =>
    import("./DeviceLinkageTriggerSmartLock").then((module) => module.DeviceLinkageTriggerSmartLock),
  DeviceLinkageTriggerFermaxMonitor: () =>
    import("./DeviceLinkageTriggerFermaxMonitor").then((module) => module.DeviceLinkageTriggerFermaxMonitor),
});

declare module "#app/navigation/PageInputs" {
  interface PageInputs extends InputsOf<typeof screens> {}
}
