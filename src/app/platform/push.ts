/** Makers whose phones have a push service of their own. */
type PushMaker = "HuaWei" | "OPPO" | "Xiaomi";

/** Whose push service this phone has; a browser has none of them. */
export const pushMaker = undefined as PushMaker | undefined;

/** The push token of a Huawei or OPPO phone. */
export function getPushToken(callback: (token: string | undefined) => void): void {
  callback(undefined);
}

/** The user whom a Xiaomi phone gets pushes for; none without a name. */
export function setUserAccount(_domain: string | undefined): void {}

/**
 * The push service of all other phones. It fires "notificationArrived", and "notificationOpened" with the extras, a JSON
 * text, as its detail. No service reaches into a browser, so here it only remembers what it was told.
 */
class PushClient extends EventTarget {
  alias?: string;
  stopped = false;

  setAlias(alias: string, callback: (result: { errorCode: number }) => void): void {
    this.alias = alias;
    callback({ errorCode: 0 });
  }

  deleteAlias(ok: () => void, _fail: () => void): void {
    this.alias = undefined;
    ok();
  }

  stopPush(): void {
    this.stopped = true;
  }

  resumePush(): void {
    this.stopped = false;
  }
}

export const pushClient = new PushClient();
