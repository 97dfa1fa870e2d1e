import type { DeviceRecord, Fields } from "#app/base/records";
import type { Navigator } from "#app/navigation/stack";

/** Opens the page for selecting the appliance of a socket's new remote. `rowData` is the socket's record. */
export const openSocketRemote = (navigator: Navigator, rowData: Fields): void =>
  navigator.push({
    name: "AddSocketRemotePage",
    component: "AddSocketRemotePage",
    params: { rowData: rowData as DeviceRecord },
  });
