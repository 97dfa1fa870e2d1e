import { debug } from "#app/base/debug";
import type { Fields } from "#app/base/records";
import { isForeground } from "./appState";
import { cameraMotion } from "./cameraMotion";
import { fullScreen } from "./fullScreen";
import { hostSettings } from "./hostSettings";
import { isCameraMotion } from "./isCameraMotion";
import { askForNotifications, mayNotify, onNotificationTap, showNotification } from "./notifications";
import { playPushSound } from "./pushSounds";
import { type ShownAlarm, shownAlarms } from "./shownAlarms";
import { subscribeToPush } from "./subscribeToPush";

/** Makers whose phones have a push service of their own. */
type PushMaker = "HuaWei" | "OPPO" | "Xiaomi";

/** Whose push service this phone has; a browser has none of them. */
export const pushVendor = undefined as PushMaker | undefined;

/** The push token of a Huawei or OPPO phone. */
export function getPushToken(callback: (token: string | undefined) => void): void {
  callback(undefined);
}

/** The user whom a Xiaomi phone gets pushes for; none without a name. */
export function setUserAccount(_domain: string | undefined): void {}

/** What keeps pushes away: no service reaches a browser, the browser shows none, or the service doesn't take this phone. */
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
 * The push service of all other phones. It fires "notificationArrived", and "notificationOpened" with the extras, a JSON
 * text, as its detail; "faultChanged" when it loses the service or has it back. Where the
 * host knows no service that reaches a browser, it only remembers what it was told.
 */
class PushClient extends EventTarget {
  alias?: string;
  stopped = false;
  #leave?: () => void;
  #isLost = false;

  constructor() {
    super();
    onNotificationTap((extras) => this.open(extras));
  }

  /** The user has tapped a notification, or what the app itself shows of it. */
  open(extras: unknown): void {
    shownAlarms.open(extras);
    cameraMotion.close();
    this.dispatchEvent(new CustomEvent("notificationOpened", { detail: JSON.stringify(extras) }));
  }

  get fault(): PushError | undefined {
    if (!hostSettings.push) return "unreachable";
    if (!mayNotify()) return "forbidden";
    return this.stopped || !this.alias || this.#isLost ? "refused" : undefined;
  }

  setAlias(alias: string, callback: (result: { errorCode: number }) => void): void {
    this.alias = alias;
    this.#follow();
    callback({ errorCode: 0 });
  }

  deleteAlias(ok: () => void, _fail: () => void): void {
    this.alias = undefined;
    this.#follow();
    ok();
  }

  stopPush(): void {
    this.stopped = true;
    this.#follow();
  }

  resumePush(): void {
    this.stopped = false;
    this.#follow();
  }

  #follow(): void {
    this.#leave?.();
    this.#leave = undefined;
    this.#isLost = false;
    const { push } = hostSettings;
    if (!push || !this.alias || this.stopped) return;
    void askForNotifications();
    const receive = (notification: Fields) => this.#receive(notification).catch(debug);
    this.#leave = subscribeToPush(push, this.alias, receive, (isConnected) => {
      if (this.#isLost !== isConnected) return;
      this.#isLost = !isConnected;
      this.dispatchEvent(new Event("faultChanged"));
    });
  }

  async #receive({ title: heading, content: text, extras = {}, sound }: Fields): Promise<void> {
    const [title, content] = [String(heading), String(text)];
    this.dispatchEvent(new Event("notificationArrived"));
    // Also in the background: the browser may discard the page before the user taps its notification, and only the card
    // survives that.
    showCard({ title, content, extras });
    const isHeard = await playPushSound(sound);
    if (isHeard && isForeground()) return;
    await showNotification(title, content, extras, { silent: isHeard });
  }
}

export const pushClient = new PushClient();
