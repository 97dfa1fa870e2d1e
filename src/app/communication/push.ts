/** Registers the phone with the push service that applies to it; calls are carried out one after the other. */
export function registerPush(): void {}

/** Takes the phone off push. `origin` only goes to the debug console. */
export function closeJPushAction(_origin: "fetch" | "mqtt" | "LoginPage" | "SMSPage"): void {}
