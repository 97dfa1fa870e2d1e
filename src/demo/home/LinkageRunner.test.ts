import { afterEach, beforeEach, expect, test, vi } from "vitest";
import type { Fields } from "#app/base/records";
import { callCloud, createTestHouse, deviceKeyOf, home, takeNotices } from "../cloud/testCloud";
import { showcaseHouse } from "../house/showcaseHouse";

beforeEach(() => {
  createTestHouse(showcaseHouse);
  // Monday.
  turn("12:00:00");
});
afterEach(() => vi.useRealTimers());

const turn = (time: string) => vi.setSystemTime(new Date(`2027-01-04 ${time}`));
const device = (name: string) =>
  home.house.devices.get(deviceKeyOf(name)) ?? home.house.intercoms.get(deviceKeyOf(name))!;

const [BODY, AIR, LOCK, DOOR, INDOOR] = [
  "传感器红外报警器",
  "传感器环境传感器",
  "安防智能门锁",
  "安防可视门口机",
  "室内机",
];

/** Events. Devices have names here, which are replaced by keys when a test runs. */
const tells = (name: string, state: Fields) => () => home.simulateChange(device(name), state);
const passes = (name: string, news: Fields) => () => home.report(device(name), { function: news });
const strikes = (time: string) => () => {
  turn(time);
  home.linkages.tick(new Date());
};
const isAsked = (name: string) => () => {
  const { deviceKey, gatewayDeviceKey } = device(name).record;
  home.receive(`${gatewayDeviceKey}/${deviceKey}/command`, JSON.stringify({ cmd: "read", sno: "1" }));
};

const people = { deviceKey: BODY, type: "device", function: { people: true } };
const bounds = (keyword: string, wanted: Fields) => ({
  ...{ deviceKey: AIR, type: "device", keyword: [keyword], charType: "double" },
  function: wanted,
});
const dark = bounds("illumination", { max: 50 });
const timer = { type: "timing", time: "0 00 08 ? * 2,3", status: "start" };

const group = (relationship: string, ...expression: Fields[]) => ({ relationship, category: "unknow", expression });
const when = (relationship: string, ...expression: Fields[]) => ({ triggerListV2: { relationship, expression } });
const any = (...conditions: Fields[]) => when("or", ...conditions.map((condition) => group("or", condition)));
const all = (...conditions: Fields[]) => when("and", ...conditions.map((condition) => group("or", condition)));

const keep = (linkage: Fields) => {
  const named = (key: string, value: unknown) => (key === "deviceKey" ? deviceKeyOf(String(value)) : value);
  const record = { sceneId: 1, flag: 1, state: "enable", ...linkage };
  home.house.scenes = new Map([["1", JSON.parse(JSON.stringify(record), named)]]);
};

type Course = [event: () => void, starts: 0 | 1][];
const comes: Course[number][0] = tells(BODY, { people: true });
const goes = tells(BODY, { people: false });
const light = (illumination: number) => tells(AIR, { illumination });

test.each<[string, Fields, Course]>([
  [
    "someone comes in, but not while they stay",
    any(people),
    [
      [comes, 1],
      [comes, 0],
      [goes, 0],
      [comes, 1],
    ],
  ],
  [
    "it gets dark",
    any(dark),
    [
      [light(51), 0],
      [light(50), 1],
      [light(10), 0],
      [light(60), 0],
      [light(9), 1],
    ],
  ],
  [
    "a value enters a range whose bounds are strings",
    any(bounds("temperature", { min: "9", max: "10" })),
    [
      [tells(AIR, { temperature: 10.5 }), 0],
      [tells(AIR, { temperature: 10 }), 1],
      [tells(AIR, { temperature: 8 }), 0],
      [tells(AIR, { humidness: 9.5 }), 0],
    ],
  ],
  [
    "any condition becomes true, even while another one is true",
    any(people, dark, timer),
    [
      [comes, 1],
      [light(10), 1],
      [strikes("08:00:00"), 1],
      [strikes("08:00:01"), 0],
    ],
  ],
  [
    "the last of all conditions becomes true",
    all(people, dark),
    [
      [comes, 0],
      [light(10), 1],
      [light(9), 0],
      [goes, 0],
      [comes, 1],
    ],
  ],
  [
    "all conditions of one group are true",
    when("or", group("and", people, dark), group("or", timer)),
    [
      [comes, 0],
      [strikes("08:00:00"), 1],
      [light(10), 1],
    ],
  ],
  [
    "all conditions are true, where a time is true for one minute",
    all(people, timer),
    [
      [strikes("08:00:00"), 0],
      [strikes("08:00:59"), 0],
      [comes, 1],
      [strikes("08:01:00"), 0],
      [goes, 0],
      [comes, 0],
      [strikes("08:00:00"), 1],
    ],
  ],
  [
    "one of these users opens the lock, but not when the lock is read",
    any({ deviceKey: LOCK, type: "stateless", keyword: ["user_no"], function: { enum: ["2", "3"] } }),
    [
      [passes(LOCK, { user_no: "1" }), 0],
      [passes(LOCK, { user_no: 3 }), 1],
      [tells(LOCK, { unlocking: true, user_no: "3" }), 1],
      [tells(LOCK, { unlocking: false }), 0],
      [isAsked(LOCK), 0],
    ],
  ],
  [
    "a card is held to the reader",
    any({ deviceKey: INDOOR, type: "stateless", function: { ic_card: true } }),
    [
      [passes(INDOOR, { ic_card: true }), 1],
      [passes(INDOOR, { ic_card: true }), 1],
    ],
  ],
  [
    "the door monitor's second mode starts while it is dark",
    all({ deviceKey: DOOR, type: "stateless", function: { button_id: 2 } }, dark),
    [
      [passes(DOOR, { button_id: 2 }), 0],
      [light(10), 0],
      [passes(DOOR, { button_id: 1 }), 0],
      [passes(DOOR, { button_id: 2 }), 1],
    ],
  ],
  [
    "all conditions of an old linkage are true",
    { type: 1, triggerList: [people, { ...people, deviceKey: "传感器人体感应器" }] },
    [
      [tells("传感器人体感应器", { people: false }), 0],
      [comes, 0],
      [tells("传感器人体感应器", { people: true }), 1],
    ],
  ],
  ["a condition becomes true, unless it is disabled", { ...any(people), state: "disable" }, [[comes, 0]]],
  [
    "a condition becomes true on its days and in its hours",
    { ...any(people), dateCondition: { cron: "* * * ? * 2", time: ["18:00:00,23:59:00"] } },
    [
      [comes, 0],
      [goes, 0],
      [() => turn("23:59:30"), 0],
      [comes, 1],
    ],
  ],
])("starts when %s", (_, linkage, course) => {
  keep(linkage);
  device(BODY).state.function["people"] = false;
  let starts = 0;
  home.run = () => void starts++;
  const seen = course.map(([event]) => {
    starts = 0;
    event();
    return starts;
  });
  expect(seen).toEqual(course.map(([, awaited]) => awaited));
});

test("starts at sunset in the specified city, once a day", () => {
  const location = { name: "杭州", longitude: "120.16", latitude: "30.25" };
  keep(any({ type: "sun", time: "sunset", location, status: "start" }));
  const starts: Date[] = [];
  const midnight = Date.parse("2027-01-04T00:00Z");
  for (let second = 0; second < 86_400; second += 10) {
    const at = new Date(midnight + second * 1000);
    home.run = () => void starts.push(at);
    home.linkages.tick(at);
  }
  expect(starts.map((at) => at.toISOString().slice(11, 15))).toEqual(["09:1"]);
});

const write = (name: string, given: Fields, more: Fields = {}) => ({
  ...{ sort: "0", delay: 0, type: "controlDevice", deviceKey: deviceKeyOf(name), cmd: "write", function: given },
  ...more,
});
const on = (isOn: boolean) => ({ switch_ch1: isOn });

test("the steps run one after the other with their delays, and each action only on its days and in its hours", async () => {
  createTestHouse();
  turn("12:00:00");
  home.house.scenes.get("505")!["actionList"] = [write("书房台灯", on(false))];
  const linkage = {
    ...{ houseId: 1, alias: "有人", flag: 1, sendType: 0, type: "0", mode: 0 },
    ...any({ ...people, deviceKey: deviceKeyOf("卫生间人体感应器") }),
    actionList: [
      write("客厅吊灯", on(false), { sort: "2", delay: 5 }),
      write("主卧吸顶灯", on(true), { time: ["12:00:00,12:01:00"], cron: "* * * ? * 2" }),
      write("次卧吸顶灯", on(true), { time: ["13:00:00,14:00:00"] }),
      write("儿童房吸顶灯", on(true), { cron: "* * * ? * 1,3" }),
      { sort: "1", delay: 2, type: "smartScene", sceneId: "505" },
    ],
  };
  expect(callCloud("POST smartscene/v2/add", linkage)["code"]).toBe("0");
  takeNotices();
  home.simulateChange(device("卫生间人体感应器"), { people: true });
  const course: [number, string[]][] = [];
  for (let second = 0; second < 9; second++) {
    const keys = takeNotices().map(({ deviceKey }) => deviceKey);
    if (keys.length > 0) course.push([second, keys]);
    await vi.advanceTimersByTimeAsync(1000);
  }
  expect(course).toEqual([
    [0, [deviceKeyOf("卫生间人体感应器"), deviceKeyOf("主卧吸顶灯")]],
    [2, [deviceKeyOf("书房台灯")]],
    [7, [deviceKeyOf("客厅吊灯")]],
  ]);
});

test("a linkage that triggers itself stops after a few runs, and starts again with the next event", async () => {
  createTestHouse();
  const lamp = "主卧吸顶灯";
  keep({
    ...any({ deviceKey: lamp, type: "device", function: on(true) }),
    actionList: [write(lamp, on(false)), write(lamp, on(true), { sort: "1", delay: 1 })].map((action) => ({
      ...action,
      deviceKey: lamp,
    })),
  });
  for (const _ of [1, 2]) {
    home.simulateChange(device(lamp), on(false));
    takeNotices();
    home.simulateChange(device(lamp), on(true));
    await vi.advanceTimersByTimeAsync(60_000);
    expect(takeNotices()).toHaveLength(1 + 3 * 2);
  }
});
