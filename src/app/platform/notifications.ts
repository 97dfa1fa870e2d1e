import workerUrl from "./notificationWorker?worker&url";

/** Missing in some browsers, and where the page came by plain HTTP from another machine. */
const workers: ServiceWorkerContainer | undefined = "Notification" in globalThis ? navigator.serviceWorker : undefined;

let asked = false;

/** Lets the browser ask the user whether notifications may be shown, once in a run and only while that is open. */
export function askForNotifications(): void {
  if (!workers || asked || Notification.permission !== "default") return;
  asked = true;
  Notification.requestPermission().catch(() => {});
}

/** A worker that has just been registered needs a moment before it can show anything. */
async function readyWorker(): Promise<ServiceWorkerRegistration> {
  const registration = await workers!.register(workerUrl);
  while (!registration.active) {
    const coming = registration.installing ?? registration.waiting;
    await new Promise((done) => coming!.addEventListener("statechange", done, { once: true }));
  }
  return registration;
}

/** Shows a notification, if the user lets us. `extras` come back when it is tapped; by `tag` it can be taken back. */
export async function showNotification(title: string, body: string, extras: unknown, tag?: string): Promise<void> {
  if (!workers || Notification.permission !== "granted") return;
  const worker = await readyWorker();
  await worker.showNotification(title, { body, data: extras, tag });
}

export async function takeNotificationBack(tag: string): Promise<void> {
  if (!workers || Notification.permission !== "granted") return;
  const worker = await readyWorker();
  for (const notification of await worker.getNotifications({ tag })) notification.close();
}

export function onNotificationTap(callback: (extras: unknown) => void): void {
  workers?.addEventListener("message", ({ data }) => callback(data));
}
