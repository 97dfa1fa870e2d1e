import { beforeEach, expect, test, vi } from "vitest";
import { addListener } from "#app/base/events";
import { AppData } from "#app/model/AppData";
import { endSession, session } from "#app/model/session";
import { hostSettings } from "#app/platform/hostSettings";
import { connectTcp, type TcpHandlers } from "#app/platform/tcp";
import { loadTestHouse, SN } from "#app/testing/testHouse";
import { getGatewayFromSQLite } from "../sync/cachedHome";
import { encodeFrame, FrameReader } from "./frames";
import {
  cutTCPSocket,
  receiveCurrentGateway,
  sendTCPMessageControlDevices,
  sendTCPMessagePerformDefence,
  sendTCPMessagePerformScene,
} from "./gatewayConnection";

vi.mock(import("#app/base/debug"), () => ({ debug: () => {} }));
vi.mock(import("../sync/cachedHome"));
vi.mock(import("#app/platform/tcp"));
vi.mock(import("#app/base/uuid"), () => ({ uuid: () => "n1" }));

hostSettings.gateways = { search: "", discovery: 0, from: 0, link: 9981 };

const log: string[] = [];
for (const name of ["defence", "deviceState", "localControlTCPClose"] as const) {
  addListener(name, () => {
    const zones = [...AppData.defenceMap].map(([key, { state }]) => `${key}:${state}`);
    log.push(name === "defence" ? `defence ${zones.join()}` : name);
  });
}
const take = () => log.splice(0).join(" | ");
const [ok, fail] = [() => void log.push("ok"), (text = "") => void log.push(`fail ${text}`.trim())];

let gateway: TcpHandlers;
const socket = { write: vi.fn(), sendOnClose: vi.fn(), destroy: vi.fn() };
const sent = () =>
  socket.write.mock.calls.splice(0).flatMap(([bytes]) => [...new FrameReader().read(bytes)].map(Object.values));
const says = (...payloads: (object | string)[]) => {
  const text = (payload: object | string) => (typeof payload === "string" ? payload : JSON.stringify(payload));
  const topic = (payload: object | string) => (payload === "" ? "" : "local/g/g");
  gateway.data(Buffer.concat(payloads.map((one) => encodeFrame({ topic: topic(one), payload: text(one) }))));
};

const logIn = () => receiveCurrentGateway({ address: "10.0.0.9", data: '{"deviceKey":"g"}' }, ok, fail);
/** Logs in, and the gateway accepts the connection. */
const openLink = () => {
  logIn();
  gateway.connect();
  take();
};

beforeEach(() => {
  cutTCPSocket();
  vi.resetAllMocks();
  vi.useFakeTimers();
  vi.mocked(getGatewayFromSQLite).mockImplementation((key, loaded, failed) => (key === "g" ? loaded() : failed("")));
  vi.mocked(connectTcp).mockImplementation((_address, _port, handlers) => {
    gateway = handlers;
    return socket;
  });
  socket.write.mockReturnValue(true);
  loadTestHouse({
    gatewayList: [{ deviceKey: "g", sn: SN.gateway }],
    defenceList: [5, 6].map((defenceId) => ({ defenceId, state: "disable" })),
    sceneList: [{ sceneId: 3, actionList: [{ type: "defence", defenceId: "5", defenceState: "enable" }] }],
  });
  log.length = 0;
});

test("a login to a gateway that doesn't accept the connection in time fails, and can't succeed later", () => {
  logIn();
  expect(connectTcp).toHaveBeenCalledWith("10.0.0.9", 9981, expect.anything());
  vi.advanceTimersByTime(7999);
  expect(take()).toBe("");
  vi.advanceTimersByTime(1);
  expect(socket.destroy).toHaveBeenCalledOnce();
  expect(take()).toBe("localControlTCPClose | fail");
});

test("doesn't connect if the gateway's home isn't cached, or if the login ends while it is loaded", () => {
  receiveCurrentGateway({ address: "10.0.0.9", data: '{"deviceKey":"other"}' }, ok, fail);
  expect(take()).toBe("fail");
  vi.mocked(getGatewayFromSQLite).mockImplementation((_, loaded) => void setTimeout(loaded, 10));
  logIn();
  endSession();
  vi.runAllTimers();
  expect(connectTcp).not.toHaveBeenCalled();
});

test("a connection stays open until it ends, which is reported once", () => {
  logIn();
  gateway.connect();
  vi.advanceTimersByTime(60_000);
  expect(take()).toBe("ok");
  says({ cmd: "addDefence", data: { defenceId: 8 } }, "", { cmd: "delDefence", data: { defenceId: 8 } });
  expect(sent()).toEqual([["", ""]]);
  expect(take()).toBe("defence 5:disable,6:disable,8:undefined | defence 5:disable,6:disable");
  gateway.data(Uint8Array.of(0x7f, 0xff, 0xff, 0xff, 0xff));
  gateway.close(false);
  cutTCPSocket();
  expect(socket.destroy).toHaveBeenCalledOnce();
  expect(take()).toBe("localControlTCPClose");
});

test("a command that can't be sent ends the connection", () => {
  openLink();
  sendTCPMessageControlDevices(7, { cmd: "write" });
  expect(sent()).toEqual([]);
  sendTCPMessageControlDevices("d", { cmd: "write" });
  expect(sent()).toEqual([["local/g/d/command", '{"cmd":"write"}']]);
  socket.write.mockReturnValue(false);
  sendTCPMessageControlDevices("d", { cmd: "write" });
  expect(take()).toBe("localControlTCPClose");
});

test("replaces the connection after a timeout, and reports its loss if that fails", () => {
  openLink();
  sendTCPMessagePerformScene(3, ok, fail);
  sent();
  vi.advanceTimersByTime(6000);
  expect([take(), socket.destroy.mock.calls.length]).toEqual(["fail 超时，请重试", 1]);
  sendTCPMessageControlDevices("d", { cmd: "write" });
  expect(sent(), "the command isn't sent later on the new connection").toEqual([]);
  gateway.connect();
  sendTCPMessagePerformScene(3, ok, fail);
  expect(sent()).toHaveLength(1);
  vi.advanceTimersByTime(6000 + 7999);
  expect(take()).toBe("fail 超时，请重试");
  vi.advanceTimersByTime(1);
  expect(take()).toBe("localControlTCPClose");
});

test("renews a connection that broke while the phone was asleep, unless the gateway is offline", () => {
  openLink();
  gateway.close(true);
  gateway.connect();
  vi.advanceTimersByTime(60_000);
  sendTCPMessageControlDevices("d", { cmd: "write" });
  expect([sent().length, take()]).toEqual([1, ""]);
  gateway.close(true);
  gateway.close(true);
  expect(take()).toBe("localControlTCPClose");
});

test.each([
  [{ cmd: "updateDefence", data: { defenceId: 5, state: "enable" } }, "defence 5:enable,6:disable"],
  [
    { cmd: "updateDefenceListState", defenceList: [{ defenceId: "6", defenceState: "enable" }] },
    "defence 5:disable,6:enable",
  ],
  [{ cmd: "clickScene", sno: "x", data: { sceneId: "3", errorCode: 0 } }, "defence 5:enable,6:disable | deviceState"],
  [{ cmd: "clickScene", sno: "x", data: { sceneId: 3, errorCode: 4 } }, "defence 5:disable,6:disable | deviceState"],
  [{ cmd: "clickScene", errorCode: 4, data: { sceneId: 3 } }, ""],
  [{ cmd: "write", deviceKey: "g", errorCode: 0 }, "deviceState"],
  [{ cmd: "write", deviceKey: "g", errorCode: "4" }, ""],
  [{ cmd: "updateScene", data: { sceneId: 3 } }, ""],
  [{ cmd: "updateDefence", data: { defenceId: 5 } }, ""],
  [{ cmd: "addDefence", data: null }, ""],
  [{ cmd: "clickScene", data: 3 }, ""],
  ["null", ""],
  ["{", ""],
])("handles the frame %j", (payload, events) => {
  openLink();
  says(payload);
  expect(take()).toBe(events);
});

test("the states of the devices that have reported are known, until they go offline or the connection is replaced", () => {
  openLink();
  says({ deviceKey: "lamp", function: { switch_ch1: true } }, { deviceKey: "fan", function: {} }, { deviceKey: "tv" });
  expect(session.knownDevices).toEqual(["lamp", "fan"]);
  says({ deviceKey: "lamp", offline: true });
  expect(session.knownDevices).toEqual(["fan"]);
  says({ deviceKey: "lamp", offline: false });
  expect(session.knownDevices).toEqual(["fan"]);
  gateway.close(true);
  gateway.connect();
  expect(session.knownDevices).toEqual([]);
});

test("scenes and zones succeed when the gateway has reported all changes, or fail with a timeout", () => {
  openLink();
  const command = "local/g/g/command";
  sendTCPMessagePerformScene(3, ok, fail);
  expect(sent()).toEqual([[command, '{"cmd":"clickScene","data":{"sceneId":3},"sno":"n1"}']]);
  says({ cmd: "clickScene", sno: "n1", data: { sceneId: 3, errorCode: 0 } });
  expect(take()).toBe("defence 5:enable,6:disable | deviceState | ok");

  const defenceList = [5, 6].map((defenceId) => ({ defenceId, defenceState: "enable" }));
  sendTCPMessagePerformDefence(defenceList, ok, fail);
  expect(sent()).toEqual([[command, JSON.stringify({ cmd: "updateDefenceListState", defenceList })]]);
  says({ cmd: "updateDefenceListState", defenceList: defenceList.slice(1) });
  says({ cmd: "updateDefence", data: { defenceId: 5, state: "disable" } });
  expect(take()).toBe("defence 5:enable,6:enable | defence 5:disable,6:enable");
  says({ cmd: "updateDefence", data: { defenceId: "5", state: "enable" } });
  expect(take(), "reported separately").toBe("defence 5:enable,6:enable | ok");

  sendTCPMessagePerformDefence(defenceList, ok, fail);
  vi.advanceTimersByTime(6000);
  expect(take()).toBe("fail 超时，请重试");
});
