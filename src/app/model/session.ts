import { emit } from "#app/base/events";

const FRESH = {
  /** The first load from the cloud has succeeded. */
  loaded: false,
  /** A load from the cloud has failed, and none has succeeded. */
  failed: false,
  /** The login page has begun to connect to the home (`connectHomeEarly`), before the main page opens. */
  hasBegunConnecting: false,
  /** The broker rejected the login at the last attempt to connect. */
  isRefused: false,
  /** The home is shown from the cache. */
  fromCache: false,
  /** The home data may be stale, and the app shows that. */
  outdated: false,
  /** Ids of zones whose state is certain even if the home data is stale: changed by this phone, or reported since. */
  knownZones: [] as readonly string[],
  /** Keys of the devices that have reported their state to this phone since it connected to the gateway (gateway login). */
  knownDevices: [] as readonly string[],
  /** Why the user must log out, `undefined` if there is no reason to. */
  logoutReason: undefined as string | undefined,
  /** The house's city as just saved, and the model's value `before`. `undefined` after the cloud's notice. */
  savedPlace: undefined as { location: string; before: string | undefined } | undefined,
  /** Credentials for the camera vendors' APIs; `server` is the LeChange server to call. */
  ezviz: { appKey: "", token: "" },
  lechange: { token: "", server: {} as { host?: string; port?: string } },
  /** Token for EZVIZ's open API, the same as in `ezviz`. */
  ezviztoken: "",
};

/** State of the current login. Events only notify: code that starts later reads the state here. */
export const session = { ...FRESH };

/** Number of the current login. */
let login = 0;

/** Ends the current login. Modules that keep data of a login reset it on the event `loginEnded`. */
export function endSession(): void {
  login++;
  Object.assign(session, FRESH);
  emit("loginEnded");
}

/** Binds a callback to the current login: once that has ended, calls `ended` instead, by default nothing. */
export function bindToLogin<Values extends unknown[]>(
  callback: (...values: Values) => void,
  ended: (...values: NoInfer<Values>) => void = () => {},
): (...values: Values) => void {
  const boundLogin = login;
  return (...values) => (login === boundLogin ? callback : ended)(...values);
}
