import type { DeviceRecord, Fields } from "#app/base/records";
import type { Navigator } from "#app/navigation/stack";

/** Asks what the remote that a socket is to get commands. `rowData` is the socket's record. */
export const openSocketRemote = (navigator: Navigator, rowData: Fields): void =>
  navigator.push({
    name: "AddSocketRemotePage",
    component: "AddSocketRemotePage",
    params: { rowData: rowData as DeviceRecord },
  });
