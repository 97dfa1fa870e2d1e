import { debug } from "#app/base/debug";
import { EmittertType } from "#app/base/EmittertType";
import { emit } from "#app/base/events";
import { isCloudLogin } from "#app/base/flags";
import { parseRecord } from "#app/base/parseJson";
import { AppData } from "#app/model/AppData";
import { Storage } from "#app/model/Storage";
import { bindToLogin } from "#app/model/session";
import { isCameraMotion } from "#app/platform/isCameraMotion";
import { getVendorPushToken, type PushError, pushClient, pushVendor, setUserAccount } from "#app/platform/push";
import { shownAlarms } from "#app/platform/shownAlarms";
import { storedPushes } from "#app/platform/storedPushes";
import { DELETE_TOKEN, IP_CONFIG, UPDATE_TOKEN } from "../rest/AppUrl";
import { standardHeaders } from "../rest/endpoint";
import { Request, setPushUnregister } from "../rest/Fetch";

const ALIAS_TRIES = 3;

let queue: Promise<unknown> = Promise.resolve();

/** Runs tasks sequentially: a login page may still unregister the phone from push when the next login registers it. */
function enqueue(task: (done: () => void) => void): void {
  queue = queue.then(() => new Promise<void>(task)).catch(debug);
}

/** Sends the token of the phone vendor's push service to the cloud. */
function sendPushToken(
  path: string,
  headers: ReturnType<typeof standardHeaders>,
  isLogout: boolean,
  done: () => void,
): void {
  getVendorPushToken((token) => {
    if (!token || !headers["token"]) return done();
    const end = (outcome: string) => () => {
      debug("push token", outcome);
      done();
    };
    Request({
      method: "POST",
      url: IP_CONFIG.IP + path,
      headers,
      body: { typecode: pushVendor, token },
      isLogout,
      successCallBack: end("sent"),
      failCallBack: end("refused"),
      lostCallBack: end("lost"),
    });
  });
}

function setAlias(alias: string, done: () => void, tries = ALIAS_TRIES): void {
  pushClient.setAlias(alias, ({ errorCode }) => {
    if (errorCode === 0) return done();
    if (tries > 1) return setAlias(alias, done, tries - 1);
    pushClient.stopPush();
    done();
  });
}

const isWanted = (text: string | undefined): boolean => parseRecord(text)?.["jPush"] !== false;

/** Registers the phone with its push service. Calls are executed sequentially. */
export function registerPush(): void {
  const { domain } = AppData;
  const headers = standardHeaders();
  const register = (done: () => void) => {
    if (pushVendor === "Xiaomi") {
      setUserAccount(domain);
      done();
    } else if (pushVendor) {
      sendPushToken(UPDATE_TOKEN, headers, false, done);
    } else if (isCloudLogin() && domain) {
      Storage.get("jPush", (text) => {
        if (!isWanted(text)) return done();
        pushClient.resumePush();
        setAlias(domain, done);
      });
    } else {
      done();
    }
  };
  // After the end of the login, the reply would write its token into the next one.
  enqueue(bindToLogin(register, (done) => done()));
}

/** Unregisters the phone from push. `origin` is logged. If it is "gateway", the alias isn't deleted in the cloud. */
export function closeJPushAction(origin: "fetch" | "mqtt" | "LoginPage" | "SMSPage" | "gateway"): void {
  debug("off push:", origin);
  // Read now, because another login may be active when the task runs.
  const headers = standardHeaders();
  enqueue((done) => {
    if (pushVendor === "Xiaomi") {
      setUserAccount(undefined);
      done();
    } else if (pushVendor) {
      sendPushToken(DELETE_TOKEN, headers, true, done);
    } else {
      pushClient.stopPush();
      if (origin === "gateway") done();
      else pushClient.deleteAlias(done, done);
    }
  });
}

/** Returns whether the user wants push messages, and the error that prevents them, after all pending tasks. */
export function readPushSwitch(callback: (isWanted: boolean, error: PushError | undefined) => void): void {
  enqueue((done) =>
    Storage.get("jPush", (text) => {
      callback(isWanted(text), pushClient.error);
      done();
    }),
  );
}

/** Turns push messages to this phone on or off, also for later logins. */
export function switchPush(isOn: boolean): void {
  Storage.save("jPush", JSON.stringify({ jPush: isOn }));
  if (isOn) registerPush();
  else
    enqueue((done) => {
      pushClient.stopPush();
      shownAlarms.clear();
      storedPushes.delete();
      done();
    });
}

setPushUnregister(() => closeJPushAction("fetch"));

pushClient.addEventListener("notificationArrived", () => emit(EmittertType.RECEIVE_MESSAGE));
pushClient.addEventListener("notificationOpened", (event) => {
  const { detail } = event as CustomEvent<string>;
  const extras = parseRecord(detail) ?? {};
  const { type = null, deviceKey } = extras;
  if (type === null || (isCameraMotion(extras) && deviceKey)) emit(EmittertType.ANDROID_PUSH, detail);
});
