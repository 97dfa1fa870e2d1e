import type { Navigator } from "#app/navigation/stack";
import { cameraMotion } from "#app/platform/cameraMotion";
import { shownAlarms } from "#app/platform/shownAlarms";

export interface MessageCenterInputs {
  /** Shows only the alarms of this device. */
  deviceKey?: string;
  isHideClearBtn?: boolean;
}

/** Opens the message center. `openNotification` uses `name` to check whether the list that it opened is on top. */
export function openMessageCenter(navigator: Navigator, name: string, inputs?: MessageCenterInputs): void {
  // The list contains all alarms, so close the alarm cards, which would cover it.
  if (!inputs?.deviceKey) {
    shownAlarms.open({});
    cameraMotion.close();
  }
  navigator.push({ name, component: "MessageCenter", params: inputs });
}
