import workerUrl from "./notificationWorker?worker&url";

/** `undefined` in some browsers, and if the page was loaded by plain HTTP from another machine. */
const workers: ServiceWorkerContainer | undefined = "Notification" in globalThis ? navigator.serviceWorker : undefined;

let wasRequested = false;

/** Returns whether the user allows notifications. */
export const mayNotify = (): boolean => workers !== undefined && Notification.permission === "granted";

/** Registers the worker, and waits until it is active: before that, it can't show notifications. */
async function readyWorker(): Promise<ServiceWorkerRegistration> {
  const registration = await workers!.register(workerUrl);
  while (!registration.active) {
    const worker = registration.installing ?? registration.waiting;
    await new Promise((done) => worker!.addEventListener("statechange", done, { once: true }));
  }
  return registration;
}

/** Makes the browser ask the user to allow notifications, if that is undecided. Some browsers only ask after a tap. */
export async function askForNotifications(): Promise<void> {
  wasRequested = true;
  if (workers && Notification.permission === "default") await Notification.requestPermission().catch(() => {});
  if (mayNotify()) readyWorker().catch(() => {});
}

/** Reading the permission blocks the page until the browser replies, so it waits until the home is on screen (ms). */
const REGISTER_DELAY_MS = 1000;

/**
 * Asks the user at the next tap, once per app start. If the user has already allowed notifications, soon registers the
 * worker, because a later update of the host removes its file. Returns a function that cancels both.
 */
export function askAtNextTap(): () => void {
  if (!wasRequested) addEventListener("click", askForNotifications, { capture: true, once: true });
  const timer = setTimeout(() => mayNotify() && readyWorker().catch(() => {}), REGISTER_DELAY_MS);
  return () => {
    removeEventListener("click", askForNotifications, { capture: true });
    clearTimeout(timer);
  };
}

interface DisplayOptions {
  /** Identifies the notification for `closeNotification`. Replaces an earlier one with the same tag. */
  tag?: string;
  /** Whether a notification that replaces another one alerts the user again. */
  renotify?: boolean;
  silent?: boolean;
}

/** Shows a notification if the user allows it. `extras` are returned when the user taps it. */
export async function showNotification(
  title: string,
  body: string,
  extras: unknown,
  options: DisplayOptions = {},
): Promise<void> {
  if (!mayNotify()) return;
  const worker = await readyWorker();
  await worker.showNotification(title, { body, data: extras, ...options });
}

export async function closeNotification(tag: string): Promise<void> {
  if (!mayNotify()) return;
  const worker = await readyWorker();
  for (const notification of await worker.getNotifications({ tag })) notification.close();
}

export function onNotificationTap(callback: (extras: unknown) => void): void {
  workers?.addEventListener("message", ({ data }) => callback(data));
}
