import { isAndroid } from "#app/platform/phone";
import { APP_VERSION } from "./AppUrl";

/** Fields of a login request that describe the app. */
export const appInfoFields = { appName: "Vornakit家庭", appVersion: APP_VERSION, appType: isAndroid ? 1 : 2 };
