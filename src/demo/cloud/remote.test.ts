import { afterEach, beforeEach, expect, test, vi } from "vitest";
import type { Fields } from "#app/base/records";
import { showcaseHouse } from "../house/showcaseHouse";
import { callCloud, callCloudLater, createTestHouse, findByName, home } from "./testCloud";

vi.mock(import("#app/base/debug"), () => ({ debug: () => {} }));

beforeEach(() => createTestHouse(showcaseHouse));
afterEach(() => {
  vi.useRealTimers();
});

const remote = (type: string, more: Fields = {}): { deviceKey: string; id: number } => {
  const { deviceKey, roomId } = findByName("红外影音WiFi红外转发器");
  const body = { alias: "新", channel: 1, roomId, type, commonFlag: 1, masterDeviceKey: deviceKey, controlType: 2 };
  return { deviceKey, id: callCloud("POST vdevice/add2", { ...body, ...more })["id"] };
};
const state = (name: string): Fields => home.appliances.states.get(name)!;
const cool = { acPower: 0, acMode: 0, acTemp: 8, acWindSpeed: 1, acWindDir: 1 };

test.each([
  ["1", "空调"],
  ["2", "电视"],
  ["11", "机顶盒"],
  ["7", "风扇"],
])("exactly one code set of category %s switches the %s on", (categoryid, name) => {
  const { deviceKey } = remote("61");
  const { code: _, ...brands } = callCloud("GET infrared/brand", {}, { categoryid });
  const sets = Object.values(brands).map(({ id }) => {
    const { code, ...list } = callCloud("GET infrared/index", {}, { categoryid, brandid: String(id) });
    expect(code).toBe("0");
    return Object.values(list);
  });
  expect(new Set(sets.map(({ length }) => length))).toEqual(new Set([0, 1, 3, 5]));
  const matching = sets.flat().filter(({ id }) => {
    const before = state(name);
    expect(callCloud(`POST infrared/match/${id}`, { deviceKey, id, keyCode: 0 })["code"]).toBe("0");
    return state(name) !== before;
  });
  expect(matching).toHaveLength(1);
  expect(state(name)["acPower"]).toBe(0);

  const [{ id }] = matching;
  const type = { 空调: "61", 电视: "62", 机顶盒: "63", 风扇: "64" }[name]!;
  const own = remote(type, { controlType: 0 });
  const row = { id: own.id, controlType: 1, category: categoryid, remoteIndexId: id };
  callCloud("POST vdevice/update2", { vdeviceList: [row] });
  callCloud(`POST infrared/control/${own.id}`, { ...own, keyCode: name === "空调" ? 1 : 0, acStatus: { acPower: 1 } });
  expect(state(name)["acPower"]).toBe(1);
});

test("trying a code set is rejected if a value is invalid or the IR blaster is offline", () => {
  const { deviceKey } = remote("61");
  const [{ id }] = Object.values(callCloud("GET infrared/index", {}, { categoryid: "1", brandid: "101" }));
  const attempt = (body: Fields) => callCloud("POST infrared/match/1", { deviceKey, id, keyCode: 0, ...body })["code"];
  expect([{}, { id: 1 }, { keyCode: null }, { acStatus: "on" }, { deviceKey: "1" }].map(attempt)).toEqual([
    ...["0", "4000", "4000", "4000", "60037"],
  ]);
  findByName("红外影音WiFi红外转发器")["offline"] = true;
  expect(attempt({})).toBe("6301");
});

test("a learned key does the same as the key of the old remote", async () => {
  const air = remote("61");
  const press = (acStatus: Fields) => callCloud("POST infrared/cmd/control", { ...air, keyCode: 0, acStatus })["code"];
  const keys = () => callCloud(`GET infrared/control/cmd/${air.id}`);
  expect([press(cool), keys()]).toEqual(["1", { code: "0" }]);

  const learned = callCloudLater("POST infrared/study", { ...air, keyCode: 0, acStatus: cool });
  expect(home.appliances.press("空调", "制冷", { acTemp: 8 })).toBe(true);
  expect(await learned).toEqual({ code: "0" });
  expect(keys()[0]).toEqual({ keyCode: 0, state: 1, acStatus: JSON.stringify(cool) });

  home.appliances.press("空调", "关");
  expect(press(Object.fromEntries(Object.entries(cool).reverse()))).toBe("0");
  expect(state("空调")).toEqual(cool);
  expect(press({ ...cool, acTemp: 9 })).toBe("1");
});

test.each([
  ["卧室电视", 24],
  ["热水器", 47],
  ["自定义遥控", 8],
])("the %s remote of the showcase home has learned all but two of its %i buttons", (name, count) => {
  const { code: _, ...learned } = callCloud(`GET infrared/control/cmd/${findByName(`红外影音${name}`)["id"]}`);
  expect(Object.keys(learned)).toHaveLength(count - 2);
});

test("one key switches a water heater off, whatever its temperature is", () => {
  const { id } = findByName("红外影音热水器");
  const press = (acPower: number) =>
    callCloud("POST infrared/cmd/control", { id, keyCode: acPower, acStatus: { acPower, acTemp: 45 } })["code"];
  expect([press(0), state("热水器")["acPower"]]).toEqual(["0", 0]);
  expect([press(1), state("热水器")["acPower"]]).toEqual(["0", 1]);
});

test("the card of a custom remote sends a learned key", async () => {
  const own = remote("65");
  const press = () => callCloud(`POST infrared/control/${own.id}`, { ...own, keyCode: 0 })["code"];
  expect(press()).toBe("6301");
  const learned = callCloudLater("POST infrared/study", { ...own, keyCode: 0 });
  home.appliances.press("投影仪", "开");
  await learned;
  home.appliances.press("投影仪", "关");
  expect([press(), state("投影仪")["acPower"]]).toEqual(["0", 0]);
});

test("learning fails if the signal is garbled or no key is pressed in time", async () => {
  const own = remote("62");
  const study = () => callCloudLater("POST infrared/study", { ...own, keyCode: 5 });
  const garbled = study();
  home.appliances.garble();
  expect(await garbled).toEqual({ code: "9700" });
  const silent = study();
  vi.advanceTimersByTime(30_000);
  expect(await silent).toEqual({ code: "9700" });
  expect(callCloud("POST infrared/cmd/control", { ...own, keyCode: 5 })["code"]).toBe("1");
});

test("a remote can be added to a socket by the older request", () => {
  const { deviceKey } = findByName("能源WiFi插座10A");
  const body = { deviceKey, type: "2", name: "空调", channel: 1, remoteIndexId: null, category: "1" };
  const added = callCloud("POST infrared/remote", body);
  expect(added).toMatchObject({ code: "0", name: "空调", type: "2", status: null });
  expect(callCloud("GET infrared/control/", {}, { devicekey: deviceKey })[0]["id"]).toBe(added["id"]);
});
