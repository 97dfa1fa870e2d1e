import { afterAll, afterEach, expect, onTestFinished, test, vi } from "vitest";
import type { Fields } from "#app/base/records";
import { DemoHome } from "../home/DemoHome";
import { buildHouse } from "../house/buildHouse";
import { demoHouse } from "../house/demoHouse";
import { findTarget } from "../house/House";
import { splitCommand } from "./splitCommand";

const sentMessages: [topic: string, message: Fields][] = [];
const house = buildHouse(demoHouse);
const home = new DemoHome(house, (topic, message) => void sentMessages.push([topic, message]));
const key = findTarget(house, "路由器").device!.record.deviceKey;

/** Sends a message through the broker and returns the reply. */
function sendMessage(message: Fields, gateway = key): Fields | undefined {
  sentMessages.length = 0;
  home.receive(`${gateway}/router${gateway}/command`, JSON.stringify(message));
  const [topic, answer] = sentMessages[0] ?? [];
  if (answer) expect(topic).toBe(`${key}/router${key}`);
  return answer;
}

/** Runs a command line and returns the output. */
function run(line: string): string | undefined {
  let printed: string | undefined;
  home.router.run(splitCommand(line) ?? [], (output) => {
    printed = output;
  });
  return printed;
}

afterEach(() => home.faults.clear());
afterAll(() => home.close());

test("settings that were changed by a message can be read on the command line, and vice versa", () => {
  const dialUp =
    "rapid -s --adsl=1 --accountPPPoE=me --pwPPPoE='a b' --wifiName='Oma'\\''s; reboot' --encrypt=0 --wifiPW=''";
  expect(run(dialUp)).toBe('{"resultCode":"1"}');
  const { opIdentification, routerInterNet, routerWifiInFo } = sendMessage({ opIdentification: "rapid-get" })!;
  expect(opIdentification).toBe("rapid-get");
  expect(routerInterNet).toMatchObject({ adsl: "1", accountPPPoE: "me", pwPPPoE: "a b", staticIP: "" });
  expect(routerWifiInFo).toMatchObject({ wifiName: "Oma's; reboot", encrypt: "0", wifiPW: "" });

  const wifi = { wifiSwitch: "off", wifiName: "new", wifiPW: "12345678", encrypt: "3", signalLevel: "2" };
  expect(sendMessage({ opIdentification: "wifiinfo-set", ...wifi })).toMatchObject({ resultCode: "1" });
  expect(sendMessage({ opIdentification: "wifiinfo-get" })).toEqual({ opIdentification: "wifiinfo-get", ...wifi });
  expect(JSON.parse(run("rapid -g")!)).toMatchObject({
    routerInterNet: { adsl: "1" },
    routerWifiInFo: { wifiName: "new" },
  });

  const routerWifi = { wifiName: "newest", wifiPW: "", encrypt: "0", signalLevel: "0" };
  const quick = { routerInterNet: { adsl: "0" }, routerWifiInFo: routerWifi };
  expect(sendMessage({ opIdentification: "rapid-set", ...quick })).toMatchObject({ resultCode: "1" });
  expect(JSON.parse(run("rapid -g")!)).toMatchObject({
    routerInterNet: { adsl: "0", accountPPPoE: "" },
    routerWifiInFo: routerWifi,
  });
});

test.each([
  "rapid -s --adsl=0 --wifiName=a b --encrypt=0 --wifiPW=",
  "rapid -s --adsl=0 --wifiName=a; reboot",
  'rapid -s --adsl=0 --wifiName="$(reboot)"',
  "rapid -s --adsl=0 --wifiName='a",
  "reboot",
])("the command line rejects: %s", (line) => {
  const before = run("rapid -g");
  expect(run(line)).toBeUndefined();
  expect(run("rapid -g")).toBe(before);
});

test("the gateway's faults affect the router's messages and its command line", () => {
  home.faults.set(key, { errorCode: 1 });
  expect(sendMessage({ opIdentification: "wifiinfo-get" })).toMatchObject({ resultCode: "0" });
  expect(run("rapid -g")).toBe('{"resultCode":"0"}');
  home.faults.set(key, { silent: true });
  expect(sendMessage({ opIdentification: "wifiinfo-get" })).toBeUndefined();
  expect(run("rapid -g")).toBeUndefined();
});

test("the router is offline for a short time while it restarts", () => {
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  const { record } = findTarget(house, "路由器").device!;
  expect(sendMessage({ opIdentification: "restart-set" })).toMatchObject({ resultCode: "1" });
  expect(record.offline).toBe(true);
  expect(sendMessage({ opIdentification: "rapid-get" })).toBeUndefined();
  vi.advanceTimersByTime(5000);
  expect(record.offline).toBe(false);
});

test("other gateways don't reply to messages for the router", () => {
  const other = findTarget(house, "一楼网关").device!.record.deviceKey;
  expect(sendMessage({ opIdentification: "rapid-get" }, other)).toBeUndefined();
});
