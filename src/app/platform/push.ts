import { debug } from "#app/base/debug";
import type { Fields } from "#app/base/records";
import { isForeground } from "./appState";
import { cameraMotion } from "./cameraMotion";
import { fullScreen } from "./fullScreen";
import { hostSettings } from "./hostSettings";
import { isCameraMotion } from "./isCameraMotion";
import { askAtNextTap, closeNotification, mayNotify, onNotificationTap, showNotification } from "./notifications";
import { playPushSound } from "./pushSounds";
import { type ShownAlarm, shownAlarms } from "./shownAlarms";
import { subscribeToPush } from "./subscribeToPush";

/** Vendors whose phones have their own push service. */
type PushVendor = "HuaWei" | "OPPO" | "Xiaomi";

/** Vendor whose push service this phone has. Browsers have none of them. */
export const pushVendor = undefined as PushVendor | undefined;

/** The push token of a Huawei or OPPO phone. */
export function getVendorPushToken(callback: (token: string | undefined) => void): void {
  callback(undefined);
}

/** Sets the user whose notifications a Xiaomi phone receives, `undefined` for none. */
export function setUserAccount(_domain: string | undefined): void {}

/** Tag of the notification for all open alarms. */
const ALARM_TAG = "alarm";

/** Why no notifications arrive: no service for browsers, not allowed by the user, or rejected by the service. */
export type PushError = "unreachable" | "forbidden" | "refused";

/** Camera motion gets a card that closes automatically, an alarm one that stays and ends full-screen video. */
function showCard(notification: ShownAlarm): void {
  if (isCameraMotion(notification.extras)) cameraMotion.show(notification);
  else {
    shownAlarms.add(notification);
    fullScreen.leave();
  }
}

/**
 * The push service of all other phones. Dispatches "notificationArrived", "notificationOpened" with the extras as its
 * detail (JSON), and "faultChanged" when the connection is lost or restored. If there is no push service for browsers,
 * it only stores its settings.
 */
class PushClient extends EventTarget {
  alias?: string;
  stopped = false;
  #unsubscribe?: () => void;
  #isLost = false;

  constructor() {
    super();
    onNotificationTap((extras) => this.open(extras));
    let wasOpen = false;
    shownAlarms.watch(() => {
      const isOpen = shownAlarms.now().length > 0;
      if (wasOpen && !isOpen) closeNotification(ALARM_TAG).catch(debug);
      wasOpen = isOpen;
    });
  }

  /** Called when the user taps a notification, or the card that the app shows for it. */
  open(extras: unknown): void {
    cameraMotion.close();
    this.dispatchEvent(new CustomEvent("notificationOpened", { detail: JSON.stringify(extras) }));
  }

  get error(): PushError | undefined {
    if (!hostSettings.push) return "unreachable";
    if (!mayNotify()) return "forbidden";
    return this.stopped || !this.alias || this.#isLost ? "refused" : undefined;
  }

  setAlias(alias: string, callback: (result: { errorCode: number }) => void): void {
    this.alias = alias;
    this.#updateSubscription();
    callback({ errorCode: 0 });
  }

  deleteAlias(ok: () => void, _fail: () => void): void {
    this.alias = undefined;
    this.#updateSubscription();
    ok();
  }

  stopPush(): void {
    this.stopped = true;
    this.#updateSubscription();
  }

  resumePush(): void {
    this.stopped = false;
    this.#updateSubscription();
  }

  #updateSubscription(): void {
    this.#unsubscribe?.();
    this.#unsubscribe = undefined;
    this.#isLost = false;
    const { push } = hostSettings;
    if (!push || !this.alias || this.stopped) return;
    const cancelRequest = askAtNextTap();
    const receive = (notification: Fields) => this.#receive(notification).catch(debug);
    const unsubscribe = subscribeToPush(push, this.alias, receive, (isConnected) => {
      if (this.#isLost !== isConnected) return;
      this.#isLost = !isConnected;
      this.dispatchEvent(new Event("faultChanged"));
    });
    this.#unsubscribe = () => {
      cancelRequest();
      unsubscribe();
    };
  }

  async #receive({ title: heading, content: text, extras = {}, sound, number: time }: Fields): Promise<void> {
    const [title, content] = [String(heading), String(text)];
    this.dispatchEvent(new Event("notificationArrived"));
    // Also in the background: the browser may discard the page before the user taps its notification, and only the card
    // survives that.
    showCard({ title, content, extras, time });
    const isHeard = await playPushSound(sound);
    if (isHeard && isForeground()) return;
    // A new notification replaces the one with the same tag, and alerts the user again.
    const options = { renotify: true, silent: isHeard };
    if (isCameraMotion(extras)) return showNotification(title, content, extras, { ...options, tag: content });
    // All open alarms share one notification. If several arrive together, only the newest alerts the user.
    const alarms = shownAlarms.now().toReversed();
    if (alarms[0]?.content !== content || alarms[0].time !== time) return;
    const texts = alarms.map((alarm) => alarm.content).join("\n");
    // Without extras, a tap opens the message center, which contains all of them. The newest one alone may open nothing.
    const tapExtras = alarms.length > 1 ? {} : extras;
    await showNotification(title, texts, tapExtras, { ...options, tag: ALARM_TAG });
  }
}

export const pushClient = new PushClient();
