const FRESH = {
  /** The first load from the cloud has succeeded. */
  loaded: false,
  /** A load failed while none had succeeded. */
  failed: false,
  /** The broker was connected to before the home's page stood. */
  isReached: false,
  /** The broker was there at the last try, but didn't take the login. */
  isRefused: false,
  /** The home is shown from the phone's cache. */
  fromCache: false,
  /** The home may have changed since it was last told of, and looks so. */
  outdated: false,
  /** The zones that this phone has turned since then, or that its gateway has told of: how the others are, nobody knows. */
  knownZones: [] as readonly string[],
  /** Why the user has to log out; absent while all is well. */
  logoutReason: undefined as string | undefined,
  /** The house's city as it was just saved, and what the model had `before`; absent once the house's notice came. */
  savedPlace: undefined as { location: string; before: string | undefined } | undefined,
  /** By what the makers of the user's cameras know him, and where LeChange keeps them. */
  ezviz: { appKey: "", token: "" },
  lechange: { token: "", server: {} as { host?: string; port?: string } },
  /** The same token, for EZVIZ's open interface. */
  ezviztoken: "",
};

/** What happened once in this login. An event only wakes; who comes late reads it here. */
export const session = {
  /** Grows with each login that ends: a reply that was asked for under another number changes nothing. */
  number: 0,
  ...FRESH,
};

/** Ends the login in force. */
export function endSession(): void {
  Object.assign(session, FRESH, { number: session.number + 1 });
}
