/** A service worker: on phones, only a service worker can show notifications and receive taps on them. */

interface AppWindow {
  postMessage(data: unknown): void;
  focus(): Promise<unknown>;
}
interface WorkerScope {
  clients: {
    matchAll(wanted: { type: "window"; includeUncontrolled: true }): Promise<AppWindow[]>;
    openWindow(url: string): Promise<unknown>;
  };
}
interface TapEvent extends Event {
  notification: Notification;
  waitUntil(end: Promise<unknown>): void;
}

const { clients } = self as unknown as WorkerScope;

async function openApp(extras: unknown): Promise<void> {
  const [page] = await clients.matchAll({ type: "window", includeUncontrolled: true });
  page?.postMessage(extras);
  await (page ? page.focus() : clients.openWindow("/"));
}

addEventListener("notificationclick", (event) => {
  const { notification } = event as TapEvent;
  notification.close();
  (event as TapEvent).waitUntil(openApp(notification.data));
});
