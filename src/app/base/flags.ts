/** What holds for the whole run of the app, also while `App` closes and opens again. */
export const flags: {
  /** Absent before the first login; true: cloud; false: a gateway on the home's network; "logout": the main page has closed. */
  __login__?: boolean | "logout";
  /** Where the model in memory came from: the cloud or the phone's own cache. */
  __loginWay__?: "internet" | "loacl";
  /** The intercom service has been started in this run. */
  __isFirstLogin___?: boolean;
  /** What the user has chosen in this run; texts go by the phone's language all the same. */
  language?: string;
  fontSize?: number;
} = {};

/** Whether what needs the cloud may be shown and done; after a logout it still counts as set. */
export const isCloudLogin = (): boolean => Boolean(flags.__login__);

/** Logged in to a gateway on the home's network, without the cloud. */
export const isGatewayLogin = (): boolean => flags.__login__ === false;
