import { beforeEach, expect, test, vi } from "vitest";
import { IP_CONFIG, IS_PRODUCT } from "#app/communication/rest/AppUrl";
import { Storage } from "#app/model/Storage";
import { restoreServerSet } from "./restoreServerSet";

const store = vi.hoisted(() => new Map<string, string>());
vi.mock(import("#app/platform/database"), async (original) => ({
  ...(await original()),
  readEntry: async <T>(_box: string, key: string) => store.get(key) as T | undefined,
}));

const builtIn = { ...IP_CONFIG };
beforeEach(() => {
  Object.assign(IP_CONFIG, builtIn);
  IS_PRODUCT.isProduct = true;
});

const OWN = {
  protocol: "http",
  ip: "10.0.0.2",
  port: "8080",
  IP: "http://10.0.0.2:8080",
  account_web_url: "http://10.0.0.2",
  mqtt_host_port: ["10.0.0.2", 1883, false, "tcp"],
};

test.each([
  ["a selected server set", JSON.stringify(OWN), "false", OWN, false],
  ["no server set", undefined, undefined, builtIn, true],
  ["invalid JSON", "{", "{", builtIn, true],
])(
  "with %s in the storage, the first login uses the right servers",
  async (_, ip_config, mqtt_config, servers, isProduct) => {
    store.clear();
    if (ip_config && mqtt_config) store.set("ip_config", ip_config).set("mqtt_config", mqtt_config);
    restoreServerSet();
    // The first screen reads this, too, before any login.
    await new Promise((done) => Storage.get("account", done));
    expect(IP_CONFIG).toEqual(servers);
    expect(IS_PRODUCT.isProduct).toBe(isProduct);
  },
);
