import type { Navigator } from "#app/navigation/stack";
import type { AddDeviceRouteParams } from "./openAdding";

/** Opens the first page to add a device, where the user scans or enters its code. */
export const openAddDevice = (navigator: Navigator, wanted: Partial<AddDeviceRouteParams> = {}): void =>
  navigator.push({
    name: "ScanandInputPage",
    component: "ScanandInputPage",
    params: { sn: "", gatewayDeviceKey: "", roomId: "", roomName: "", isReplace: false, ...wanted },
  });
