import { expect, test } from "vitest";
import {
  optionsOf,
  quickSetup,
  routerFormError,
  saveWarnings,
  toFormValues,
  toRouterRecord,
  wifiSettings,
} from "./routerForms";

const internet = { adsl: "1", staticIP: "", netMask: "", gateway: "", dns: "", accountPPPoE: "hz1", pwPPPoE: "p w" };
const wifi = { wifiName: "湖畔", wifiPW: "12345678", encrypt: "2", signalLevel: "2" };
const told = {
  opIdentification: "rapid-get",
  routerInterNet: { ...internet, mtu: 1492 },
  routerWifiInFo: wifi,
  model: { id: 7 },
};
const quick = toFormValues(quickSetup, told);

test.each([
  ["strings", "1", "3", "1", "3"],
  ["numbers", 1, 3, "1", "3"],
  ["unknown codes", "3", "4", "", ""],
  ["nothing", undefined, null, "", ""],
])("reads settings that the router sends as %s", (_case, adsl, encrypt, connection, encryption) => {
  const values = toFormValues(quickSetup, { routerInterNet: { adsl }, routerWifiInFo: { encrypt } });
  expect([values["adsl"], values["encrypt"]]).toEqual([connection, encryption]);
});

test.each([
  [
    "quick setup",
    quickSetup,
    { routerWifiInFo: { ...wifi, wifiName: "\ufffd\ufffd home" }, routerInterNet: { adsl: "0" } },
  ],
  ["Wi-Fi page", wifiSettings, { ...wifi, wifiSwitch: "on", wifiName: "caf\ufffd" }],
])(
  "%s: a name that couldn't be decoded must be entered again: saving it would disconnect every device",
  (_, form, data) => {
    const values = toFormValues(form, data);
    expect([values["wifiName"], routerFormError(form, values)?.text]).toEqual(["", "名称不能为空"]);
  },
);

test.each([
  ["a dial-up login", {}, internet, wifi],
  ["an automatic address", { adsl: "0" }, { ...internet, adsl: "0", accountPPPoE: "", pwPPPoE: "" }, wifi],
  [
    "a static address without encryption",
    { adsl: "2", staticIP: "1.2.3.4", netMask: "5", gateway: "6", dns: "7", encrypt: "0" },
    { adsl: "2", staticIP: "1.2.3.4", netMask: "5", gateway: "6", dns: "7", accountPPPoE: "", pwPPPoE: "" },
    { ...wifi, encrypt: "0", wifiPW: "" },
  ],
])("writes %s, and sends back all other fields unchanged", (_case, changes, routerInterNet, routerWifiInFo) => {
  expect(toRouterRecord(quickSetup, told, { ...quick, ...changes }, "rapid-set")).toEqual({
    opIdentification: "rapid-set",
    routerInterNet: { ...routerInterNet, mtu: 1492 },
    routerWifiInFo: { ...routerWifiInFo, signalLevel: "0" },
    model: { id: 7 },
  });
});

test("passes the visible settings to the router's program, in its order", () => {
  const options = (changes: object) =>
    Object.entries(optionsOf({ ...quick, ...changes })).map((pair) => pair.join("="));
  expect(options({})).toEqual([
    "adsl=1",
    "accountPPPoE=hz1",
    "pwPPPoE=p w",
    "wifiName=湖畔",
    "encrypt=2",
    "wifiPW=12345678",
  ]);
  expect(options({ adsl: "0", encrypt: "0" })).toEqual(["adsl=0", "wifiName=湖畔", "encrypt=0", "wifiPW="]);
});

test("the Wi-Fi page keeps the signal level, and can switch off the network", () => {
  const data = { ...wifi, opIdentification: "wifiinfo-get", wifiSwitch: "on", band: 2 };
  const values = { ...toFormValues(wifiSettings, data), wifiSwitch: "off" };
  expect(toRouterRecord(wifiSettings, data, values, "wifiinfo-set")).toEqual({
    ...data,
    opIdentification: "wifiinfo-set",
    wifiSwitch: "off",
  });
});

const STATIC = { adsl: "2", staticIP: "01.1.1.1", netMask: "255.255.255.0", gateway: "0.0.0.0", dns: "1.1.1.1" };
test.each([
  [{}, undefined],
  [{ accountPPPoE: "", pwPPPoE: "" }, "账户名称不能为空"],
  [{ pwPPPoE: "" }, "账户密码不能为空"],
  [{ ...STATIC, accountPPPoE: "" }, undefined],
  [{ ...STATIC, staticIP: "" }, "IP地址不能为空"],
  [{ ...STATIC, staticIP: "001.1.1.1" }, "IP地址不合法"],
  [{ ...STATIC, netMask: "256.1.1.1" }, "子网掩码不合法"],
  [{ ...STATIC, gateway: "1.2.3" }, "网关地址不合法"],
  [{ ...STATIC, dns: "1.2.3.4.5" }, "DNS地址不合法"],
  [{ wifiName: "", wifiPW: "" }, "名称不能为空"],
  [{ wifiName: "   " }, "名称不能为空"],
  [{ wifiName: "湖".repeat(10) }, undefined],
  [{ wifiName: "湖".repeat(11) }, "名称过长"],
  [{ wifiPW: "" }, "密码不能为空"],
  [{ wifiPW: "", encrypt: "0" }, undefined],
  [{ wifiPW: "a好b" }, "密码不能含有中文字符"],
  [{ wifiPW: "1234567" }, "密码不能少于8位"],
  [{ wifiPW: "x".repeat(64) }, undefined],
  [{ wifiPW: "x".repeat(65) }, "密码不能多于64位"],
])("the error for %j is: %s", (changes, fault) => {
  expect(routerFormError(quickSetup, { ...quick, ...changes })?.text).toBe(fault);
});

test.each<[string, object, number, object?]>([
  ["no change", {}, 0],
  ["the first internet settings", { adsl: "1" }, 0, { adsl: "0" }],
  ["the loss of a dial-up login, and a network without a password", { adsl: "2", encrypt: "0" }, 2],
  ["a network that had no password before", { encrypt: "0" }, 0, { encrypt: "0" }],
])("shows the right warnings for %s", (_case, changes, count, told = {}) => {
  const before = { ...quick, ...told };
  expect(saveWarnings(quickSetup, before, { ...before, ...changes })).toHaveLength(count);
});

test("a selection is required if the router has sent no value", () => {
  expect(routerFormError(quickSetup, { ...quick, adsl: "" })).toMatchObject({ row: { name: "adsl" } });
  expect(routerFormError(wifiSettings, { ...wifi, wifiSwitch: "on", signalLevel: "" })).toMatchObject({
    row: { name: "signalLevel" },
  });
});
