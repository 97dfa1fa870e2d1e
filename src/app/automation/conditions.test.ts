import * as fc from "fast-check";
import { beforeEach, expect, test, vi } from "vitest";
import type { Fields, SceneRecord } from "../base/records";
import { deviceTypeObjMap } from "../catalogue/deviceTypes";
import { AppData } from "../model/AppData";
import {
  CATEGORIES,
  type Category,
  deviceLinkDataHandle,
  getTriggerCategory,
  getTriggerListV2,
  type StoredConditions,
} from "./conditions";
import { actionListOf, replaceStep, stepsOf } from "./steps";

vi.mock("../communication/command/Mqtt", () => ({ publishWithResult: vi.fn() }));

/** One device of every kind that can start linkages, known by the name of its kind. */
const devices = [...deviceTypeObjMap].flatMap(([deviceKey, infos]) =>
  [infos]
    .flat()
    .slice(0, 1)
    .filter(({ deviceLink }) => deviceLink.supportTrigger)
    .map((attachInfo) => ({ deviceKey, attachInfo })),
);
beforeEach(() => {
  AppData.deviceMap = new Map(devices.map((device) => [device.deviceKey, device]));
});

const number = fc.integer({ min: -20, max: 9999 });
const bounds = fc.oneof(
  fc.record({ min: number }),
  fc.record({ max: number }),
  fc.record({ min: number, max: number }),
);
const happening = fc.oneof(
  fc.record({ enum: fc.uniqueArray(fc.integer({ min: 1, max: 9 }), { minLength: 1 }) }),
  fc.record({ button_id: fc.integer({ min: 1, max: 4 }) }),
  fc.constant({ ic_card: true }),
);
const CONDITIONS: Record<Category, fc.Arbitrary<Fields>> = {
  people: fc.record({ people: fc.boolean() }),
  light: bounds,
  temperature: bounds,
  humidness: bounds,
  touch: happening,
  unknow: happening,
};

/** A device's condition as this app stores it. */
const entryOf = (category: Category): fc.Arbitrary<Fields> => {
  const able = devices.filter(({ attachInfo }) => attachInfo.deviceLink.triggerCategory?.includes(category));
  return fc.tuple(fc.constantFrom(...able), CONDITIONS[category]).map(([{ deviceKey, attachInfo }, condition]) => {
    const { keyword, charType } = attachInfo.deviceLink;
    const compared = category !== "people" && keyword?.[category] !== undefined;
    return {
      deviceKey,
      function: condition,
      type: ["touch", "unknow"].includes(category) ? "stateless" : "device",
      ...(compared && { keyword: keyword[category], charType: charType?.[category] }),
    };
  });
};
const relationship = fc.constantFrom("or", "and");
const groupOf = (category: Category) =>
  fc.record({
    relationship,
    category: fc.constant(category),
    expression: fc.array(entryOf(category), { minLength: 1, maxLength: 4 }),
  });
const times = fc.record({
  relationship,
  category: fc.constant("time"),
  expression: fc.constant([{ type: "timing", time: "0 30 07 ? * 2,4", status: "stop" }]),
});
const stored = fc.record({
  relationship,
  expression: fc
    .uniqueArray(fc.oneof(times, ...CATEGORIES.map(groupOf)), { selector: ({ category }) => category })
    .map((groups) => groups as Fields[]),
});

test("conditions that are opened and saved are as they were", () => {
  fc.assert(
    fc.property(stored, (conditions) => {
      const before = structuredClone(conditions);
      const again = getTriggerListV2(getTriggerCategory(conditions), conditions.relationship as "or");
      expect([again, conditions]).toEqual([before, before]);
    }),
  );
});

test("emptied categories, and what stood for a device that is gone, are not stored", () => {
  const light = { relationship: "or", category: "light", expression: [{ deviceKey: "gone", function: { min: 1 } }] };
  const conditions = getTriggerCategory({ expression: [light] });
  expect([...conditions.keys()]).toEqual(["light"]);
  expect(getTriggerListV2(conditions, "and")).toEqual({ relationship: "and", expression: [] });
});

const people = { sort: "0", type: "device", deviceKey: "D", cmd: "write", function: { people: true } };
const lock = { ...people, function: { user_no: 1 } };
const timing = { type: "timing", time: "0 30 07 * * ?", status: "start" };

test.each<[type: string | number, triggerList: Fields[], expected: StoredConditions["relationship"], groups: Fields]>([
  ["0", [people, timing, people], "or", { people: [people, people], time: [timing] }],
  [1, [lock], "and", { unknow: [lock] }],
  ["1", [], "null", {}],
])("an old linkage of type %j gets its conditions in the new form", (type, triggerList, expected, groups) => {
  const linkage = { sceneId: 1, type, triggerList } as SceneRecord;
  deviceLinkDataHandle(linkage);
  const expression = Object.entries(groups).map(([category, entries]) => ({
    relationship: expected,
    category,
    expression: entries,
  }));
  expect(linkage).toEqual({ sceneId: 1, type, triggerListV2: { relationship: expected, expression } });
});

const zone = (defenceId: string, sort: string) =>
  ({ type: "defence", defenceId, defenceState: "enable", sort }) as const;

test("steps go by their numbers; an emptied one goes, and the later ones move up", () => {
  const steps = stepsOf([zone("c", "2"), zone("a", "0"), zone("d", "2"), zone("b", "1")]);
  expect(actionListOf(steps)).toEqual([zone("a", "0"), zone("b", "1"), zone("c", "2"), zone("d", "2")]);
  expect(actionListOf(replaceStep(steps, 1, []))).toEqual([zone("a", "0"), zone("c", "1"), zone("d", "1")]);
  expect(actionListOf(replaceStep(steps, 3, [zone("e", "0")])).at(-1)).toEqual(zone("e", "3"));
  expect([replaceStep(steps, 3, []), stepsOf(null)]).toEqual([steps, []]);
});
