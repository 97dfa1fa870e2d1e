import { beforeEach, expect, test, vi } from "vitest";
import { addListener } from "#app/base/events";
import { flags } from "#app/base/flags";
import { AppData } from "#app/model/AppData";
import { endSession } from "#app/model/session";
import { pushClient } from "#app/platform/push";
import { shownAlarms } from "#app/platform/shownAlarms";
import { storedPushes } from "#app/platform/storedPushes";
import { sent } from "#app/testing/httpFake";
import { closeJPushAction, registerPush, switchPush } from "./pushRegistration";

const phone = vi.hoisted(() => ({ maker: "", token: "", jPush: undefined as string | undefined }));

vi.mock(import("#app/base/debug"), () => ({ debug: vi.fn() }));
vi.mock(import("#app/platform/http"), () => import("#app/testing/httpFake"));
vi.mock(import("#app/platform/push"), async (original) => ({
  ...(await original()),
  get pushVendor() {
    return (phone.maker || undefined) as never;
  },
  getVendorPushToken: (callback: (token: string) => void) => callback(phone.token),
}));
vi.mock(import("#app/model/Storage"), () => ({
  Storage: {
    get: (_key: string, callback: (text?: string) => void) => queueMicrotask(() => callback(phone.jPush)),
    save: (_key: string, text: string) => void Object.assign(phone, { jPush: text }),
  } as never,
}));

/** All pending steps are microtasks. */
const settled = () => new Promise((done) => setTimeout(done));

beforeEach(() => {
  vi.restoreAllMocks();
  sent.length = 0;
  flags.__login__ = true;
  Object.assign(phone, { maker: "", token: "", jPush: undefined });
  Object.assign(pushClient, { alias: undefined, stopped: true });
  Object.assign(AppData, { domain: "home1", token: "t1", userId: 7 });
});

test("registers after a pending unregistration, the last call wins, and an ended login isn't registered", async () => {
  const log: string[] = [];
  vi.spyOn(pushClient, "setAlias").mockImplementation((alias, callback) => {
    log.push(alias);
    queueMicrotask(() => callback({ errorCode: 0 }));
  });
  vi.spyOn(pushClient, "deleteAlias").mockImplementation((_ok, fail) => {
    log.push("off");
    queueMicrotask(fail);
  });
  closeJPushAction("LoginPage");
  registerPush();
  closeJPushAction("SMSPage");
  AppData.domain = "home2";
  registerPush();
  await settled();
  expect(log).toEqual(["off", "home1", "off", "home2"]);
  registerPush();
  endSession();
  await settled();
  expect(log).toHaveLength(4);
  expect(pushClient.stopped).toBe(false);
});

test.each([
  [true, undefined, "home1"],
  [true, "nonsense", "home1"],
  [true, '{"jPush":true}', "home1"],
  [true, '{"jPush":false}', undefined],
  [false, undefined, undefined],
])("with cloud login %s and the stored switch %s, registers the alias %s", async (login, jPush, alias) => {
  flags.__login__ = login;
  phone.jPush = jPush;
  registerPush();
  await settled();
  expect(pushClient).toMatchObject({ alias, stopped: !alias });
});

test("turning push messages off deletes the stored notifications, and unregistering on the login page doesn't", async () => {
  const deleteStored = vi.spyOn(storedPushes, "delete").mockReturnValue();
  shownAlarms.add({ title: "报警信息", content: "有人", extras: {} });
  closeJPushAction("LoginPage");
  await settled();
  expect([deleteStored.mock.calls.length, shownAlarms.now().length]).toEqual([0, 1]);
  switchPush(false);
  await settled();
  expect([deleteStored.mock.calls.length, shownAlarms.now().length]).toEqual([1, 0]);
});

test("stops push messages after the alias was rejected three times", async () => {
  const setAlias = vi.spyOn(pushClient, "setAlias").mockImplementation((_, callback) => callback({ errorCode: 6002 }));
  registerPush();
  await settled();
  expect(setAlias).toHaveBeenCalledTimes(3);
  expect(pushClient.stopped).toBe(true);
});

test("a Huawei phone sends its token to the cloud, and unregistering doesn't renew an expired login", async () => {
  phone.maker = "HuaWei";
  registerPush();
  await settled();
  expect(sent).toHaveLength(0);
  phone.token = "h1";
  closeJPushAction("fetch");
  registerPush();
  AppData.token = undefined;
  closeJPushAction("LoginPage");
  await settled();
  expect(sent).toHaveLength(1);
  const body = '{"typecode":"HuaWei","token":"h1"}';
  expect(sent[0]).toMatchObject({ headers: { token: "t1", userId: "7" }, body });
  sent[0].answer({ resultcode: "2601", token: "t9" });
  await settled();
  expect(sent.map(({ url }) => url.split("/").at(-1))).toEqual(["delete", "updateToken"]);
  sent[1].answer();
  await settled();
  expect([sent.length, AppData.token, pushClient.alias]).toEqual([2, undefined, undefined]);
});

test("emits events when notifications arrive or are opened", () => {
  const log: unknown[] = [];
  const listeners = (["receiveMessage", "androidPush"] as const).map((name) =>
    addListener(name, (text) => log.push(text ?? name)),
  );
  const camera = '{"type":"4","deviceKey":"C"}';
  pushClient.dispatchEvent(new Event("notificationArrived"));
  for (const detail of ["{}", camera, '{"type":4}', '{"type":7}']) {
    pushClient.dispatchEvent(new CustomEvent("notificationOpened", { detail }));
  }
  for (const listener of listeners) listener.remove();
  expect(log).toEqual(["receiveMessage", "{}", camera]);
});
