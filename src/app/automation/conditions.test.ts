import { expect, test, vi } from "vitest";
import type { Fields, SceneRecord } from "#app/base/records";
import { deviceLinkDataHandle, getTriggerCategory, getTriggerListV2, type StoredConditions } from "./conditions";
import { actionListOf, replaceStep, stepsOf } from "./steps";

vi.mock(import("#app/communication/command/Mqtt"), () => ({ publishWithResult: vi.fn() }));

test("doesn't store conditions of deleted devices or empty categories", () => {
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
])("converts the conditions of an old linkage of type %j to the new format", (type, triggerList, expected, groups) => {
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

test("sorts steps by their numbers, and renumbers them after an empty one is removed", () => {
  const steps = stepsOf([zone("c", "2"), zone("a", "0"), zone("d", "2"), zone("b", "1")]);
  expect(actionListOf(steps)).toEqual([zone("a", "0"), zone("b", "1"), zone("c", "2"), zone("d", "2")]);
  expect(actionListOf(replaceStep(steps, 1, []))).toEqual([zone("a", "0"), zone("c", "1"), zone("d", "1")]);
  expect(actionListOf(replaceStep(steps, 3, [zone("e", "0")])).at(-1)).toEqual(zone("e", "3"));
  expect([replaceStep(steps, 3, []), stepsOf(null)]).toEqual([steps, []]);
});
