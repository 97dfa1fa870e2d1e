import { askForNotifications, mayNotify } from "./notifications";

/** Notification settings, for phones whose vendor has its own push service. */
export const PushModule = {
  /** Tells the callback whether the phone can report if notifications are allowed. */
  isKITKAT: (callback: (isKnown: boolean) => void): void => callback("Notification" in globalThis),
  isNotificationEnabled: (callback: (isOn: boolean) => void): void => callback(mayNotify()),
  /** A page can't open the browser's settings. It can only make the browser prompt the user. */
  gotoNotificationSetting: (): Promise<void> => askForNotifications(),
};
