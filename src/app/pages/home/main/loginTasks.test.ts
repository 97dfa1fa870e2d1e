// @vitest-environment happy-dom
import { afterEach, beforeEach, describe, expect, test, vi } from "vitest";
import { addListener, emit } from "#app/base/events";
import { flags } from "#app/base/flags";
import { loadHome } from "#app/communication/command/homeLoading";
import { setClient } from "#app/communication/sync/broker";
import { doorSession } from "#app/communication/sync/intercom/doorSession";
import { AppData } from "#app/model/AppData";
import { markHomeStale } from "#app/model/homeFreshness";
import { endSession, session } from "#app/model/session";
import { ScreenStack } from "#app/navigation/stack";
import type { MqttClient } from "#app/platform/mqtt";
import { loginTasks } from "./loginTasks";

const { log, loads } = vi.hoisted(() => ({
  log: [] as string[],
  loads: [] as { ok(): void; fail(): void }[],
}));
vi.mock(import("#app/communication/requests/FetchByAccount"), () => ({ mobileInfoUpload: () => log.push("upload") }));
vi.mock(import("#app/communication/sync/InitDataAfterConnect"), () => ({
  InitDataAfterConnect(ok, fail) {
    log.push("load");
    loads.push({ ok: () => ok({}), fail: () => fail("") });
  },
}));
vi.mock(import("#app/communication/command/Mqtt"), () => ({
  subscribeBusinessSync: () => log.push("subscribe"),
  disconnect: () => log.push("disconnect"),
  reconnectNow: () => log.push("hurry"),
}));
vi.mock(import("#app/communication/command/gatewayConnection"), async () => {
  const events = await import("#app/base/events");
  return { cutTCPSocket: () => events.emit("localControlTCPClose", "本地控制连接断开,退出登录") };
});
vi.mock(import("#app/communication/requests/pushRegistration"), () => ({ registerPush: () => log.push("push") }));
vi.mock(import("#app/communication/sync/intercom/intercomService"), async (original) => ({
  ...(await original()),
  startIntercomService: () => log.push("door"),
}));

for (const name of ["startGetPosition", "startGetAlarmList", "initDataFailed"] as const)
  addListener(name, () => log.push(name));

const take = () => log.splice(0).join(" ");
let stack: ScreenStack;
const route = (component: string) => ({ name: component, component });

beforeEach(() => {
  stack?.close();
  endSession();
  flags.__login__ = true;
  flags.__isFirstLogin___ = true;
  stack = new ScreenStack((component) => (component === "MainPage" ? loginTasks : undefined));
  stack.push(route("MainPage"));
  loads.length = 0;
  take();
});

test("the first connection subscribes, loads the home and emits the load events; later ones only subscribe and load", () => {
  emit("mqttConnectionChanged", true);
  loads.pop()!.ok();
  expect(take()).toBe("subscribe load subscribe startGetPosition startGetAlarmList upload");
  emit("mqttConnectionChanged", false);
  emit("mqttConnectionChanged", true);
  loads.pop()!.fail();
  expect(take()).toBe("subscribe load subscribe");
});

test("starts the intercom service after the first load from the cloud, once per app start", () => {
  const login = (way: boolean, isHomeThere = false) => {
    stack.resetTo(route("SMSLoginPage"));
    flags.__login__ = way;
    session.loaded = isHomeThere;
    take();
    stack.resetTo(route("MainPage"));
    return take();
  };
  flags.__isFirstLogin___ = false;
  emit("startGetAlarmList", true);
  expect(take()).toBe("startGetAlarmList door");
  expect(login(true, true)).toBe("push");
  emit("startGetAlarmList", true);
  expect(take()).toBe("startGetAlarmList");

  flags.__isFirstLogin___ = false;
  expect(login(true)).toBe("push");
  expect(login(false, true), "a gateway login has no indoor stations").toBe("push");
  expect(login(true, true), "the home was loaded before its page opened").toBe("push door");
});

test("checks the connection when the network is lost or found, but not on a heartbeat", () => {
  for (const state of ["disable", "keepAlive", "enable", "keepAlive"] as const) emit("wifi_state_change", state);
  expect(take()).toBe("hurry hurry");
});

test("loads the home without the broker, too, and reports errors until a load succeeds", () => {
  emit("mqttConnectionChanged", false);
  loads.pop()!.fail();
  expect(take()).toBe("load initDataFailed");
  expect(session.failed).toBe(true);
  emit("mqttConnectionChanged", false);
  loads.pop()!.ok();
  expect(take()).toBe("load startGetPosition startGetAlarmList upload");
  expect(session).toMatchObject({ loaded: true, failed: false });
});

describe("while the broker is connected", () => {
  const broker = { connected: true, confirmation: undefined as MqttClient["confirmation"] };
  const count = (word: string) =>
    take()
      .split(" ")
      .filter((entry) => entry === word).length;

  beforeEach(() => {
    vi.useFakeTimers();
    broker.connected = true;
    setClient(broker as MqttClient);
    markHomeStale();
    vi.advanceTimersByTime(1000);
    expect(session.outdated).toBe(true);
  });
  afterEach(() => {
    setClient(undefined);
    vi.useRealTimers();
  });

  test("retries a failed load after increasing delays", () => {
    emit("mqttConnectionChanged", true);
    const pauses: number[] = [];
    for (let round = 0; round < 4; round++) {
      loads.pop()!.fail();
      const failed = Date.now();
      while (loads.length === 0) vi.advanceTimersByTime(1000);
      pauses.push(Date.now() - failed);
    }
    expect(pauses).toEqual(pauses.toSorted((a, b) => a - b));
    expect(pauses[3]).toBeGreaterThan(pauses[0]);
    loads.pop()!.ok();
    expect(session).toMatchObject({ loaded: true, outdated: false });

    // The next connection starts its own load, and a user who must log out needs none.
    emit("mqttConnectionChanged", true);
    loads.pop()!.fail();
    broker.connected = false;
    vi.runAllTimers();
    broker.connected = true;
    emit("mqttConnectionChanged", true);
    session.logoutReason = "登录信息失效，请重新登录";
    loads.pop()!.fail();
    vi.runAllTimers();
    expect(loads).toHaveLength(0);
  });

  test("the home is up to date once it was loaded after all subscriptions, over a connection that still exists", () => {
    emit("mqttConnectionChanged", true);
    broker.connected = false;
    loads.pop()!.ok();
    expect(session.outdated).toBe(true);
    broker.connected = true;
    emit("mqttConnectionChanged", true);
    emit("mqttConnectionChanged", true);
    loads.shift()!.ok();
    expect(session.outdated, "loaded over the previous connection").toBe(true);
    AppData.gatewayMap.set("new", { deviceKey: "new" });
    loads.shift()!.ok();
    expect([session.outdated, loads.length], "its reports may have been missed").toEqual([true, 1]);
    loads.pop()!.ok();
    expect([session.outdated, loads.length]).toEqual([false, 0]);
  });

  test("waits up to 1 s for the subscriptions before it loads the home; if they take longer, loads it again after them", async () => {
    const connect = (confirmedAfter: number) => {
      broker.confirmation = new Promise((done) => {
        setTimeout(() => {
          broker.confirmation = undefined;
          done();
        }, confirmedAfter);
      });
      emit("mqttConnectionChanged", true);
    };
    connect(1500);
    await vi.advanceTimersByTimeAsync(1000);
    loads.pop()!.ok();
    await vi.advanceTimersByTimeAsync(499);
    expect([session.loaded, session.outdated, loads.length]).toEqual([true, true, 0]);
    await vi.advanceTimersByTimeAsync(1);
    loads.pop()!.ok();
    expect(session.outdated).toBe(false);

    connect(3);
    await vi.advanceTimersByTimeAsync(2);
    expect(loads).toHaveLength(0);
    await vi.advanceTimersByTimeAsync(1);
    loads.pop()!.ok();
    await vi.advanceTimersByTimeAsync(10_000);
    expect(loads).toHaveLength(0);
  });

  test("a load that the user requests subscribes to the loaded devices", () => {
    emit("mqttConnectionChanged", true);
    loads.pop()!.fail();
    take();
    loadHome();
    loads.pop()!.ok();
    expect(count("subscribe")).toBe(2);
    vi.runAllTimers();
    expect(loads, "and there is no retry").toHaveLength(0);
  });
});

test("starts only one load while the broker is offline, and another one after the connection", () => {
  for (const connected of [false, false, true, false]) emit("mqttConnectionChanged", connected);
  expect(loads).toHaveLength(2);
  loads.pop()!.fail();
  emit("mqttConnectionChanged", false);
  expect(loads).toHaveLength(2);
  // A pending load of an earlier login doesn't block the next one.
  stack.resetTo(route("SMSLoginPage"));
  flags.__login__ = true;
  stack.resetTo(route("MainPage"));
  emit("mqttConnectionChanged", false);
  expect(loads).toHaveLength(3);
});

test("ignores the reply to a load of an earlier login", () => {
  emit("mqttConnectionChanged", true);
  stack.resetTo(route("SMSLoginPage"));
  expect(take()).toBe("subscribe load disconnect");
  expect(flags.__login__).toBe("logout");
  flags.__login__ = true;
  stack.resetTo(route("MainPage"));
  loads.pop()!.ok();
  expect(take()).toBe("push");
  expect(session.loaded).toBe(false);
});

test("a forced logout waits for the user only in the foreground; logging out from a gateway isn't a forced logout", () => {
  expect(doorSession.isWelcome).toBe(true);
  emit("localControlTCPClose", "密码已被修改，退出登录");
  expect(session.logoutReason).toBe("密码已被修改，退出登录");
  // After a forced logout the user can't open the door any more.
  expect(doorSession.isWelcome).toBe(false);
  expect(stack.routes()).toHaveLength(1);

  flags.__login__ = false;
  stack.resetTo(route("SMSLoginPage"));
  expect(session.logoutReason).toBeUndefined();

  stack.resetTo(route("MainPage"));
  const hidden = vi.spyOn(document, "visibilityState", "get").mockReturnValue("hidden");
  emit("localControlTCPClose", "登录信息失效，请重新登录");
  hidden.mockRestore();
  expect(stack.routes()).toMatchObject([{ component: "SMSLoginPage", data: { passwordChanged: true } }]);
});

test.each([
  { type: 4, deviceKey: "cam", top: "Other", opens: "LechangeLivePage" },
  { type: "5", deviceKey: "cam", top: "Other", opens: "EzvizLivePage" },
  { type: 4, deviceKey: "cam", top: "LechangeLivePage", params: { cameraData: { deviceKey: "cam" } } },
  { type: 4, deviceKey: "cam", top: "CameraLivePage", params: { deviceKey: "cam" } },
  {
    ...{ type: 4, deviceKey: "cam", opens: "LechangeLivePage" },
    ...{ top: "LechangeLivePage", params: { cameraData: { deviceKey: "other" } } },
  },
  { type: 4, deviceKey: "of another house", top: "Other" },
  { type: 7, top: "Other", opens: "MessageCenter" },
  { top: "MessageCenter" },
  { top: "消息中心", component: "MessageCenter" },
  { top: "消息中心", component: "MessageCenter", params: { deviceKey: "smoke" }, opens: "MessageCenter" },
])(
  "a notification of type $type for $deviceKey, with $top on top, opens: $opens",
  ({ top, component = top, params, opens, ...message }) => {
    AppData.deviceMap.set("cam", { deviceKey: "cam" });
    stack.push({ name: top, component, params });
    emit("androidPush", JSON.stringify(message));
    const opened = stack.routes().slice(2);
    expect(opened.map(({ name }) => name)).toEqual(opens ? [opens] : []);
    if (opens?.includes("Live")) expect(opened[0]!.params).toEqual({ cameraData: { deviceKey: "cam" } });
  },
);

test("a notification's page opens above a door call, even if it was already open below", () => {
  const top = () => stack.routes().at(-1)!.component;
  for (const _ of ["opened", "found"]) {
    stack.raise(route("DoorCallPage"));
    expect(top()).toBe("DoorCallPage");
    emit("androidPush", "{}");
    expect([top(), stack.routes().length]).toEqual(["MessageCenter", 3]);
    stack.remove(stack.routes().find(({ component }) => component === "DoorCallPage")!);
  }
});

test("a notification moves the message center above a page that covers it", () => {
  for (const component of ["MessageCenter", "LechangeLivePage"]) stack.push(route(component));
  emit("androidPush", "{}");
  expect(stack.routes().map(({ component }) => component)).toEqual(["MainPage", "LechangeLivePage", "MessageCenter"]);
});
