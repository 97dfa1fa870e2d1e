/** State that lasts until the page is reloaded, even if `App` is closed and opened again. */
export const flags: {
  /** `undefined` before the first login; true: cloud; false: gateway login; "logout": the main page was closed. */
  __login__?: boolean | "logout";
  /** Source of the home data in memory: the cloud, or the phone's own cache. */
  __loginWay__?: "internet" | "loacl";
  /** The intercom service was started. */
  __isFirstLogin___?: boolean;
  /** Selected by the user. `appText` ignores it and uses the phone's language. */
  language?: string;
  fontSize?: number;
} = {};

/** Whether features that need the cloud are available. Also true after a logout. */
export const isCloudLogin = (): boolean => Boolean(flags.__login__);

/** Logged in to a gateway in the home's network, without the cloud. */
export const isGatewayLogin = (): boolean => flags.__login__ === false;
