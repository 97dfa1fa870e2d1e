import type { Navigator } from "../../navigation/stack";

export interface MessageCenterInputs {
  /** Only this device's alarms. */
  deviceKey?: string;
  isHideClearBtn?: boolean;
}

/** The alarms. By the `name` a notification knows whether its own list is on top. */
export const openMessageCenter = (navigator: Navigator, name: string, inputs?: MessageCenterInputs): void =>
  navigator.push({ name, component: "MessageCenter", params: inputs });
