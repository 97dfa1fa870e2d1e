import { mkdtempSync, writeFileSync } from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { afterAll, expect, test, vi } from "vitest";
import { pageAccess, readSettings, serverSets } from "./settings";

const file = join(mkdtempSync(join(tmpdir(), "settings-")), "home.json");
vi.stubEnv("HOME_SETTINGS", file);
afterAll(() => vi.unstubAllEnvs());

function setsOf(text: string) {
  writeFileSync(file, text);
  return serverSets(readSettings());
}

const cloud = {
  rest: "https://api.example:10443",
  broker: "ssl://broker.example:8643",
  web: "http://account.example/",
};
const withCloud = (overrides: object) => JSON.stringify({ servers: { product: { ...cloud, ...overrides } } });

test("converts a cloud's addresses into server sets, and uses the demo home for missing ones", () => {
  const { product, test: other } = setsOf(withCloud({}));
  expect(product).toEqual({
    protocol: "https",
    ip: "api.example",
    port: "10443",
    IP: "https://api.example:10443",
    mqtt_host_port: ["broker.example", 8643, true, "ssl"],
    account_web_url: "http://account.example",
  });
  expect(other).toEqual(product);
  expect(setsOf(withCloud({ rest: "http://10.0.0.1" })).product.IP).toBe("http://10.0.0.1:80");
  expect(setsOf('{"demo":{"broker":9002}}').product.mqtt_host_port).toEqual(["127.0.0.1", 9002, false, "tcp"]);
});

test.each([
  ["truncated JSON", '{"port": 8700,', "home.json isn't valid JSON"],
  ["a port in quotes", '{"port": "8700"}', 'port must be a number, not "8700"'],
  ["a router's password without quotes", '{"router": {"password": 12345678}}', /router\.password must be a string$/],
  ["a cloud without a broker", withCloud({ broker: undefined }), "like ssl://host:port, not undefined"],
  [
    "a broker address with another protocol",
    withCloud({ broker: "mqtts://broker.example:8883" }),
    "like ssl://host:port",
  ],
  [
    "a cloud address with a path, which would be ignored",
    withCloud({ rest: "https://api.example/v2" }),
    "like https://host:port",
  ],
])("rejects %s with a message that shows the mistake", (_, text, message) => {
  expect(() => setsOf(text)).toThrow(message);
});

test("gateways are searched by broadcast if a cloud is configured, and in the demo home otherwise", () => {
  const gatewaysOf = (settings: object) => {
    writeFileSync(file, JSON.stringify(settings));
    return pageAccess(readSettings()).settings.gateways;
  };
  const everywhere = { search: "255.255.255.255", discovery: 9980, from: 59980, link: 9981 };
  const servers = { product: cloud };
  expect(gatewaysOf({ servers })).toEqual(everywhere);
  const search = "192.168.7.255";
  expect(gatewaysOf({ servers, gateways: { search } })).toEqual({ ...everywhere, search });
  const demo = { discovery: 1, gateway: 2 };
  expect(gatewaysOf({ demo })).toEqual({ search: "127.0.0.1", discovery: 1, from: 0, link: 2 });
});

test("phones reach the cloud and the camera vendors of the settings, even on this machine", () => {
  const cameraMakers = { lechange: "https://localhost:9000/open", ezviz: "" };
  writeFileSync(file, JSON.stringify({ servers: { product: cloud }, cameraMakers }));
  expect(new Set(pageAccess(readSettings()).servers)).toEqual(new Set([cloud.rest, "https://localhost:9000"]));
});

test.each([
  [{ servers: { product: cloud } }, [9981, 9985, 554, 8554], []],
  [{ servers: { product: cloud }, streamPorts: [8555] }, [9981, 9985, 8555], []],
  [{ servers: { product: cloud }, gateways: { search: "127.0.0.1" } }, [9981, 9985, 554, 8554], [9981, 9980]],
  [{ demo: { gateway: 2, musicTalk: 4, streams: 3 } }, [2, 4, 3], [2, 4, 3, 9980, 8055, 9982, 9983, 9984]],
])("with settings %j, the page can reach only the ports of the devices", (settings, ports, here) => {
  writeFileSync(file, JSON.stringify(settings));
  const { tcp, udp } = pageAccess(readSettings()).home;
  expect(tcp.map(({ to }) => to)).toEqual(ports);
  expect([...tcp, ...udp].filter(({ at }) => at === "127.0.0.1").map(({ to }) => to)).toEqual(here);
});

test.each<[object, object, string]>([
  [{ servers: { product: cloud } }, { address: "192.168.1.1", port: 22, user: "root" }, "http://192.168.1.1"],
  [{ router: { address: "10.0.0.1", password: "own" } }, { address: "10.0.0.1", port: 22 }, "http://10.0.0.1"],
  [{ demo: { routerSsh: 5, routerAdmin: 6 } }, { address: "127.0.0.1", port: 5 }, "http://127.0.0.1:6"],
])("with settings %j, the page doesn't get the router's password", (settings, login, routerPage) => {
  writeFileSync(file, JSON.stringify(settings));
  const { router, settings: pageSettings } = pageAccess(readSettings());
  expect(router).toMatchObject(login);
  expect(pageSettings.routerPage).toBe(routerPage);
  expect(JSON.stringify(pageSettings)).not.toContain(router.password);
});
