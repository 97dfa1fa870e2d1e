import { pages, triggerPickers } from "#app/navigation/registers";

pages.add({
  DLTriggerSelectPage: () => import("./DLTriggerSelectPage").then((module) => module.DLTriggerSelectPage),
});

triggerPickers.add({
  OtherDeviceLinkPage: () => import("./OtherDeviceLinkPage").then((module) => module.OtherDeviceLinkPage),
  DeviceLinkageTriggerSmartLock: () =>
    import("./DeviceLinkageTriggerSmartLock").then((module) => module.DeviceLinkageTriggerSmartLock),
  DeviceLinkageTriggerFermaxMonitor: () =>
    import("./DeviceLinkageTriggerFermaxMonitor").then((module) => module.DeviceLinkageTriggerFermaxMonitor),
});
