import { askForNotifications, mayNotify } from "./notifications";

/** What phones whose makers push by themselves are asked about notifications. */
export const PushModule = {
  /** Whether the phone tells if notifications are on. */
  isKITKAT: (callback: (isKnown: boolean) => void): void => callback("Notification" in globalThis),
  isNotificationEnabled: (callback: (isOn: boolean) => void): void => callback(mayNotify()),
  /** No page can open the browser's settings; it can only have the browser ask. */
  gotoNotificationSetting: (): Promise<void> => askForNotifications(true),
};
