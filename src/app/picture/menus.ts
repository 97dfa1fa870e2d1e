import {
  mdiAccount,
  mdiBellOutline,
  mdiBullhornOutline,
  mdiCellphone,
  mdiChartDonut,
  mdiCloudOffOutline,
  mdiCog,
  mdiDevices,
  mdiEmailOutline,
  mdiHistory,
  mdiLightbulbOutline,
  mdiLightningBolt,
  mdiLightningBoltOutline,
  mdiLockOutline,
  mdiMessageTextOutline,
  mdiNumeric,
  mdiRefresh,
  mdiRouterWireless,
  mdiShieldHomeOutline,
  mdiSofaOutline,
  mdiThermometerAlert,
  mdiTimerOutline,
  mdiUpdate,
} from "@mdi/js";
import type { Tint } from "./tints";

/** Places to go, in menus and settings rows. */
export const menus: Record<string, [path: string, tint: Tint]> = {
  deviceMan: [mdiDevices, "shade"],
  classManage: [mdiChartDonut, "power"],
  message_center: [mdiMessageTextOutline, "climate"],
  message_system: [mdiBullhornOutline, "light"],
  setting: [mdiCog, "panel"],
  set_account: [mdiAccount, "shade"],
  set_network: [mdiRouterWireless, "climate"],
  set_message: [mdiBellOutline, "light"],
  set_update: [mdiUpdate, "power"],
  set_replace: [mdiHistory, "panel"],
  user_name: [mdiAccount, "shade"],
  user_phone: [mdiCellphone, "climate"],
  user_email: [mdiEmailOutline, "media"],
  user_code: [mdiNumeric, "power"],
  user_password: [mdiLockOutline, "panel"],
  linkage: [mdiLightningBolt, "light"],
  timer: [mdiTimerOutline, "shade"],
  u332: [mdiThermometerAlert, "shade"],
};

/** What stands where a list would be. */
export const blanks: Record<string, string> = {
  home_none_device: mdiLightbulbOutline,
  none_room: mdiSofaOutline,
  none_defence: mdiShieldHomeOutline,
  none_linkage: mdiLightningBoltOutline,
  none_network: mdiCloudOffOutline,
  refresh: mdiRefresh,
};
