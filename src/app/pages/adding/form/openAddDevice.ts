import type { Navigator } from "#app/navigation/stack";
import type { AddDeviceRouteParams } from "./openAdding";

/** The way to a new device: the page that scans or takes its code. */
export const openAddDevice = (navigator: Navigator, wanted: Partial<AddDeviceRouteParams> = {}): void =>
  navigator.push({
    name: "ScanandInputPage",
    component: "ScanandInputPage",
    params: { sn: "", gatewayDeviceKey: "", roomId: "", roomName: "", isReplace: false, ...wanted },
  });
