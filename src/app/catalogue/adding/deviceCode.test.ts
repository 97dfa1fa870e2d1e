import { expect, test, vi } from "vitest";
import { debug } from "#app/base/debug";
import { type DeviceCodeInfo, readCode } from "./deviceCode";

vi.mock(import("#app/base/debug"));

const SN = "320310100030000000000001";

test.each<[string, DeviceCodeInfo]>([
  [`SN:${SN}DK:ab_12\r\n`, { sn: SN, deviceKey: "ab_12", type: "gatewayorindoor" }],
  [`SN:32021020004 DK:X`, { sn: "32021020004", deviceKey: "X", type: "smoke" }],
  ["SN:3204201030201DK:Y", { sn: "3204201030201", deviceKey: "Y", type: "socketWiFi16A" }],
  ["A600002P1234", { aid: "600002", password: "1234", type: "plc" }],
  ["A600002P", {}],
  ["SN:12DK:a_bPWD:34MAC:56", { sn: "12", deviceKey: "a_b", password: "34", mac: "56" }],
  ["SN:12DK:a_bMAC:0a", { sn: "12", deviceKey: "a_b", mac: "0a" }],
  ["SN:32014010009", { sn: "32014010009", type: "infraredTransponderWifi" }],
  ["SN:32014010009x", {}],
  ["sn:32014010009", {}],
  ["{SN:5K0,DT:IPC-A12}", { sn: "5K0", dt: "IPC-A12", type: "wifi" }],
  ["{SN:5K0,DT:}", { sn: "5K0", dt: "", type: "wifi" }],
  ["{SN:5K0,DT:IPC-A12,RC:ab-1}", { sn: "5K0", dt: "IPC-A12", rc: "ab-1", type: "wifi" }],
  ["www.ezviz.com\rC123\rABCDEF\rC6HN\r", { sn: "C123", code: "ABCDEF", ct: "C6HN", type: "ezviz" }],
  ["www.ezviz.com\rC123\rABCDEF", { sn: "C123", code: "ABCDEF" }],
  ["https://example.com", {}],
])("parses the device code %j", (text, info) => {
  expect(readCode(text)).toEqual(info);
});

test("doesn't log passwords", () => {
  readCode("SN:12DK:secretPWD:987654MAC:56");
  expect(JSON.stringify(vi.mocked(debug).mock.calls)).not.toMatch(/secret|987654/);
});
