import type { Navigator } from "#app/navigation/stack";
import { cameraMotion } from "#app/platform/cameraMotion";

export interface MessageCenterInputs {
  /** Shows only the alarms of this device. */
  deviceKey?: string;
  isHideClearBtn?: boolean;
}

/** Opens the message center. `openNotification` uses `name` to check whether the list that it opened is on top. */
export function openMessageCenter(navigator: Navigator, name: string, inputs?: MessageCenterInputs): void {
  // Its card would cover the first message.
  cameraMotion.close();
  navigator.push({ name, component: "MessageCenter", params: inputs });
}
