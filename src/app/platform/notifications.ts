import workerUrl from "./notificationWorker?worker&url";

/** Missing in some browsers, and where the page came by plain HTTP from another machine. */
const workers: ServiceWorkerContainer | undefined = "Notification" in globalThis ? navigator.serviceWorker : undefined;

let asked = false;

/** Whether the user lets us show notifications. */
export const mayNotify = (): boolean => workers !== undefined && Notification.permission === "granted";

/** A worker that has just been registered needs a moment before it can show anything. */
async function readyWorker(): Promise<ServiceWorkerRegistration> {
  const registration = await workers!.register(workerUrl);
  while (!registration.active) {
    const coming = registration.installing ?? registration.waiting;
    await new Promise((done) => coming!.addEventListener("statechange", done, { once: true }));
  }
  return registration;
}

/**
 * Lets the browser ask the user whether notifications may be shown, while that is open: by itself once in a run, and
 * whenever the user wants them. The worker comes at once: a later update of the host takes its file away.
 */
export async function askForNotifications(isWanted = false): Promise<void> {
  if (workers && (isWanted || !asked) && Notification.permission === "default") {
    asked = true;
    await Notification.requestPermission().catch(() => {});
  }
  if (mayNotify()) readyWorker().catch(() => {});
}

interface NotificationManner {
  /** By it a notification can be taken back. */
  tag?: string;
  silent?: boolean;
}

/** Shows a notification, if the user lets us. `extras` come back when it is tapped. */
export async function showNotification(
  title: string,
  body: string,
  extras: unknown,
  manner: NotificationManner = {},
): Promise<void> {
  if (!mayNotify()) return;
  const worker = await readyWorker();
  await worker.showNotification(title, { body, data: extras, ...manner });
}

export async function takeNotificationBack(tag: string): Promise<void> {
  if (!mayNotify()) return;
  const worker = await readyWorker();
  for (const notification of await worker.getNotifications({ tag })) notification.close();
}

export function onNotificationTap(callback: (extras: unknown) => void): void {
  workers?.addEventListener("message", ({ data }) => callback(data));
}
