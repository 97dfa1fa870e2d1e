import type { DeviceRecord } from "#app/base/records";
import type { Navigator } from "#app/navigation/stack";

/** Opens the page for sending a message to a panel's screen. */
export const openPanelMessage = (navigator: Navigator, panel: DeviceRecord): void =>
  navigator.push({ name: "LCDSendMessageView", component: "LCDSendMessageView", params: { data: panel } });
