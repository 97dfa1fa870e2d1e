import { connect } from "node:net";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import type { Fields } from "#app/base/records";
import { PushService } from "./PushService";

const START = Date.UTC(2027, 0, 4);
const HOUR = 3_600_000;
let service: PushService;
let port: number;

beforeEach(async () => {
  vi.useFakeTimers({ toFake: ["Date"], now: START });
  service = new PushService();
  port = await service.start(0);
});
afterEach(async () => {
  await service.close();
  vi.useRealTimers();
});

/** Connects a phone and returns what it receives, up to a last notification. */
async function received(greeting: Fields): Promise<unknown[]> {
  const phone = connect(port, "127.0.0.1", () => phone.write(`${JSON.stringify(greeting)}\n`));
  let text = "";
  phone.on("data", (bytes) => {
    text += bytes;
  });
  await vi.waitFor(() => expect(service.notify(greeting["alias"])).toBe(1));
  service.notify(greeting["alias"], { title: "end", content: "" });
  await vi.waitFor(() => expect(text).toContain("end"));
  phone.destroy();
  const records: Fields[] = text
    .trim()
    .split("\n")
    .map((line) => JSON.parse(line));
  return records.slice(0, -1).map(({ content, number }) => content ?? number - START);
}

test.each([
  ["sends the alarms since the last number", { after: START + HOUR }, ["smoke", "gas"]],
  ["sends alarms for a day", { after: START - 100 * HOUR }, ["smoke", "gas"]],
  ["tells a phone without a number the newest one", { after: null }, [26 * HOUR]],
  ["tells a phone the newest number if its own is newer", { after: START + 100 * HOUR }, [26 * HOUR]],
  ["sends an app of an older version nothing that it missed", {}, []],
  ["sends another user nothing", { alias: "home2", after: START }, []],
])("%s", async (_, greeting, expected) => {
  const notifications = [
    ["water", 1, undefined],
    ["smoke", 10, {}],
    ["motion", 20, { type: 4, deviceKey: "C" }],
    ["gas", 26, undefined],
  ] as const;
  for (const [content, hour, extras] of notifications) {
    vi.setSystemTime(START + hour * HOUR);
    service.notify("home1", { title: "alarm", content, extras });
  }
  expect(await received({ alias: "home1", ...greeting })).toEqual(expected);
});

test("numbers keep growing if several notifications are sent in the same millisecond, and after a restart", async () => {
  for (const content of ["smoke", "gas"]) service.notify("home1", { title: "alarm", content });
  expect(await received({ alias: "home1", after: START + 1 })).toEqual(["gas"]);
  await service.close();
  vi.setSystemTime(START + HOUR);
  service = new PushService();
  port = await service.start(0);
  expect(await received({ alias: "home1", after: null })).toEqual([HOUR]);
});
