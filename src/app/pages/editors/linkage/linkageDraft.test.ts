import * as fc from "fast-check";
import { beforeEach, expect, test, vi } from "vitest";
import type { Fields, SceneRecord } from "#app/base/records";
import { deviceTypeObjMap } from "#app/catalogue/deviceTypes";
import { CATEGORIES, type Category } from "#app/catalogue/triggers";
import { AppData } from "#app/model/AppData";
import { linkageBody, toLinkageDraft, withoutDeletedConditions } from "./linkageDraft";

vi.mock(import("#app/communication/command/Mqtt"), () => ({ publishWithResult: vi.fn() }));

/** A device of every kind that can trigger linkages, with the kind's name as its key. */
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

/** Returns a device's condition in the stored format. */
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
const conditions = fc.record({
  relationship,
  expression: fc
    .uniqueArray(fc.oneof(times, ...CATEGORIES.map(groupOf)), { selector: ({ category }) => category })
    .map((groups) => groups as Fields[]),
});

const action = fc.oneof(
  fc.record({ type: fc.constant("defence"), defenceId: fc.constant("7"), defenceState: fc.constant("enable") }),
  fc.record({ type: fc.constant("smartScene"), sceneId: fc.constant("gone") }),
  fc.record({
    type: fc.constant("controlDevice"),
    deviceKey: fc.string(),
    function: fc.constant({ switch_ch1: true }),
  }),
);
const steps = fc.array(fc.array(action, { minLength: 1, maxLength: 3 }), { maxLength: 4 });
const limits = fc.record(
  { cron: fc.constant("* * * ? * 2,4"), time: fc.constant(["18:00:00,23:59:00"]) },
  { requiredKeys: [] },
);

const linkage = fc
  .record({
    sceneId: fc.nat(),
    alias: fc.string(),
    state: fc.constantFrom("enable", "disable"),
    mode: fc.constantFrom(0, 1),
    sendType: fc.nat(3),
    triggerListV2: conditions,
    steps,
    limits,
  })
  .map(
    ({ steps, limits, ...record }): Fields => ({
      ...record,
      houseId: 1,
      flag: 1,
      type: "0",
      actionList: steps.flatMap((step, place) =>
        step.map((entry) => ({ ...entry, delay: place, sort: String(place) })),
      ),
      ...(Object.keys(limits).length > 0 && { dateCondition: limits }),
    }),
  );

test("any linkage is unchanged after opening and saving it", () => {
  AppData.houseId = 1;
  fc.assert(
    fc.property(linkage, (record) => {
      const before = structuredClone(record);
      const stored = record as unknown as SceneRecord;
      expect(linkageBody(withoutDeletedConditions(toLinkageDraft(stored)), stored)).toEqual(before);
      expect(record).toEqual(before);
    }),
  );
});
