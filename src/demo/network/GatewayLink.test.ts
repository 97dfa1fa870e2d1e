import { mkdtempSync, writeFileSync } from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { afterAll, beforeAll, expect, test, vi } from "vitest";
import { WebSocket } from "ws";
import { addListener } from "#app/base/events";
import { flags } from "#app/base/flags";
import type { Fields } from "#app/base/records";
import {
  closeUDP,
  cutTCPSocket,
  type DiscoveryReply,
  initCreateSocket,
  receiveCurrentGateway,
  sendTCPMessagePerformDefence,
  sendTCPMessagePerformScene,
  sendUDPMessage,
} from "#app/communication/command/gatewayConnection";
import { publishWithResult } from "#app/communication/command/Mqtt";
import { AppData } from "#app/model/AppData";
import { stateOf } from "#app/model/stateInfo";
import { hostSettings } from "#app/platform/hostSettings";
import { loadTestHouse, SN } from "#app/testing/testHouse";
import { type RunningHost, startHost } from "../../host/host";
import { ANY_PORTS, pageAccess } from "../../settings";
import { type RunningDemo, startDemo } from "../demo";

vi.mock(import("#app/communication/sync/cachedHome"), () => ({
  getGatewayFromSQLite: (key, ok, fail) => (key === GATEWAY ? ok() : fail("")),
}));

const GATEWAY = "10000001";
let demo: RunningDemo;
let host: RunningHost;
let lamp: string;

async function control(action: string, body: unknown): Promise<Fields> {
  const url = `http://127.0.0.1:${demo.ports.control}/${action}`;
  return (await fetch(url, { method: "POST", body: JSON.stringify(body) })).json();
}

/** Resolves with "ok", or with the text of the error. */
const outcome = (send: (ok: () => void, fail: (text: string) => void) => void) =>
  new Promise<string>((done) => send(() => done("ok"), done));

const found: DiscoveryReply[] = [];
const losses: string[] = [];
addListener("localControlTCPClose", (text) => losses.push(text));

beforeAll(async () => {
  demo = await startDemo(ANY_PORTS);
  const { settings, pipes, home } = pageAccess({ demo: demo.ports });
  const page = mkdtempSync(join(tmpdir(), "page-"));
  writeFileSync(join(page, "index.html"), "");
  host = await startHost({ port: 0, page, settings, pipes, home });

  // Replaces what the page gets from its host and browser. Its first cookie is invalid, as after a restart of the host.
  hostSettings.gateways = settings.gateways;
  let cookie = "";
  const { fetch } = globalThis;
  vi.stubGlobal("fetch", async (path: string, options: RequestInit) => {
    const reply = await fetch(new URL(path, host.address), options);
    cookie = reply.headers.get("set-cookie")?.split(";")[0] ?? cookie;
    return reply;
  });
  vi.stubGlobal("location", { origin: host.address });
  vi.stubGlobal(
    "WebSocket",
    class extends WebSocket {
      constructor(url: string) {
        super(url, { headers: { cookie } });
        // In a browser, errors need no listener.
        this.on("error", () => {});
      }
    },
  );

  flags.__login__ = false;
  lamp = (await control("state", { device: "客厅吊灯" }))["deviceKey"];
  loadTestHouse({
    gatewayList: [{ deviceKey: GATEWAY, sn: SN.gateway }],
    roomList: [{ roomId: 1, deviceList: [{ deviceKey: lamp, sn: SN.lamp, gatewayDeviceKey: GATEWAY }] }],
    defenceList: [{ defenceId: 701, state: "disable" }],
  });
});
afterAll(async () => {
  closeUDP();
  cutTCPSocket();
  await host.close();
  await demo.close();
  vi.unstubAllGlobals();
});

test("a search finds the gateway, and the phone can log in to it", async () => {
  initCreateSocket(
    (_, reply) => found.push(reply),
    (error) => expect.unreachable(error.message),
  );
  sendUDPMessage();
  await expect.poll(() => found).toEqual([{ address: "127.0.0.1", data: `{"deviceKey":"${GATEWAY}"}` }]);
  expect(await outcome((ok, fail) => receiveCurrentGateway(found[0], ok, () => fail("no")))).toBe("ok");
});

const isOn = () => stateOf(AppData.deviceMap.get(lamp)!).function["switch_ch1"];

test("lamps can be switched by the phone and at the wall", async () => {
  const off = { switch_ch1: false };
  expect(await outcome((ok, fail) => publishWithResult(GATEWAY, lamp, "write", off, ok, fail))).toBe("ok");
  expect((await control("state", { device: lamp }))["function"]).toMatchObject(off);
  expect(isOn()).toBe(false);
  await control("state", { device: lamp, on: true });
  await expect.poll(isOn).toBe(true);
});

test("the gateway runs scenes and arms zones", async () => {
  const run = (sceneId: number) => outcome((ok, fail) => sendTCPMessagePerformScene(sceneId, ok, fail));
  expect(await run(502)).toBe("ok");
  await expect.poll(isOn).toBe(false);
  expect(await run(9)).toBe("操作失败，请稍后重试");
  const zones = [{ defenceId: "701", defenceState: "enable" }];
  expect(await outcome((ok, fail) => sendTCPMessagePerformDefence(zones, ok, fail))).toBe("ok");
  expect(AppData.defenceMap.get("701")?.state).toBe("enable");
  // The kitchen has a 24-hour zone.
  sendTCPMessagePerformDefence(
    [
      { defenceId: "701", defenceState: "disable" },
      { defenceId: "703", defenceState: "disable" },
    ],
    () => {},
    () => {},
  );
  await expect.poll(() => AppData.defenceMap.get("701")?.state).toBe("disable");
  const held = Object.values(await control("zones", {}));
  expect(held.map(({ state }) => state)).toEqual(["disable", "enable", "enable"]);
  // Another phone arms the zone through the cloud.
  await control("notice", { cmd: "updateDefence", data: { defenceId: 701, state: "enable" } });
  await expect.poll(() => AppData.defenceMap.get("701")?.state).toBe("enable");
});

test("the connection is lost when the gateway loses power, and a search finds the gateway again afterwards", async () => {
  expect(losses).toEqual([]);
  await control("gateway", { running: false });
  await expect.poll(() => losses).toEqual(["本地控制连接断开,退出登录"]);
  found.length = 0;
  await control("gateway", { running: true });
  sendUDPMessage();
  await expect.poll(() => found).toHaveLength(1);
});
