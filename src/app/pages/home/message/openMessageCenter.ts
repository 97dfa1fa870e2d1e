import type { Navigator } from "#app/navigation/stack";
import { cameraMotion } from "#app/platform/cameraMotion";
import { shownAlarms } from "#app/platform/shownAlarms";

export interface MessageCenterInputs {
  /** Only this device's alarms. */
  deviceKey?: string;
  isHideClearBtn?: boolean;
}

/** The alarms. By the `name` a notification knows whether its own list is on top. */
export function openMessageCenter(navigator: Navigator, name: string, inputs?: MessageCenterInputs): void {
  // There they are all to be read, and must not be covered by themselves.
  if (!inputs?.deviceKey) {
    shownAlarms.open({});
    cameraMotion.close();
  }
  navigator.push({ name, component: "MessageCenter", params: inputs });
}
