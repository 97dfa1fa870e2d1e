import type { Id } from "../../base/records";
import type { Navigator } from "../../navigation/stack";

interface ScanFor {
  /** The device that the new one replaces. */
  sn?: string;
  gatewayDeviceKey?: string;
  isReplace?: boolean;
  /** Where the new one goes. */
  roomId?: Id;
  roomName?: string;
}

/** The way to a new device: the page that scans or takes its code. */
export const openScan = (navigator: Navigator, wanted: ScanFor = {}): void =>
  navigator.push({
    name: "ScanandInputPage",
    component: "ScanandInputPage",
    params: { sn: "", gatewayDeviceKey: "", roomId: "", roomName: "", isReplace: false, ...wanted },
  });
