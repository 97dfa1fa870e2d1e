import type { ActionLabel, DeviceLinkBlock, ItemTarget } from "#app/base/attachInfo";
import { hasValue } from "#app/base/hasValue";
import type { Fields } from "#app/base/records";
import { appText } from "#app/translation/appText";
import type { Uses } from "./Uses";

/** How a device can trigger a linkage, for one category of the linkage editor. */
interface Trigger<Field extends string = string> extends Uses<Field> {
  /** Fields of the report, and the type of their values. Needed if the trigger itself doesn't contain the field. */
  keyword?: Field[];
  charType?: "int" | "double" | "string";
  /** Rows to select from: each is a trigger with its `message`. */
  rows?: Fields[];
  /** Returns the row for a stored trigger. */
  rowOf?(stored: Fields): number;
  label(stored: Fields | undefined, item: ItemTarget): ActionLabel | undefined;
  /** Returns the trigger for the user's selection: the index of a row, or a list of buttons. */
  make?(picked: unknown): Fields | undefined;
}

/** Categories of the conditions with which devices trigger linkages, in display order. */
export const CATEGORIES = ["people", "light", "temperature", "humidness", "touch", "unknow"] as const;
export type Category = (typeof CATEGORIES)[number];

/**
 * A trigger for one of a few reported states. `otherwise` is the row for stored triggers that match none: by default
 * the last one, -1 for no row.
 */
export function choiceTrigger<Field extends string>(
  rows: readonly (readonly [label: string, fields: Partial<Record<Field, unknown>>])[],
  otherwise = rows.length - 1,
): Trigger<Field> {
  const rowOf = (stored: Fields): number => {
    const row = rows.findIndex(([, fields]) => Object.entries(fields).every(([key, value]) => stored[key] === value));
    return row < 0 ? otherwise : row;
  };
  return {
    rows: rows.map(([label, fields]) => ({ ...fields, message: appText(label) })),
    rowOf,
    label(stored = {}) {
      const selectedIndex = rowOf(stored);
      const row = rows[selectedIndex];
      return row && { message: appText(row[0]), selectedIndex };
    },
    make(picked) {
      const row = rows[Number(picked)] ?? rows[otherwise];
      return row && { ...row[1] };
    },
  };
}

/** A trigger for a value above a minimum, below a maximum, or between both: "≥ 10 Lux", "10 ~ 200 Lux". */
export const boundsTrigger = <Field extends string>(
  field: Field,
  unit: string,
  charType: "int" | "double" = "double",
): Trigger<Field> => ({
  keyword: [field],
  charType,
  label(stored) {
    const { min, max } = stored ?? {};
    if (hasValue(min) && hasValue(max)) return { message: `${min} ~ ${max} ${unit}` };
    if (hasValue(min)) return { message: `≥ ${min} ${unit}` };
    return { message: hasValue(max) ? `≤ ${max} ${unit}` : appText("未知") };
  },
});

/** Returns the linkage block of a device that can trigger linkages. `triggerComponent` is the name of its picker. */
export function triggerBlock<Field extends string>(
  triggerComponent: string,
  categories: Partial<Record<Category, Trigger<Field>>>,
  own?: Partial<DeviceLinkBlock>,
): DeviceLinkBlock & Uses<Field> {
  const entries = Object.entries(categories);
  const table = new Map(entries);
  const collect = <T>(value: (trigger: Trigger) => T | undefined): Record<string, T> =>
    Object.fromEntries(
      entries.flatMap(([category, trigger]) => {
        const result = value(trigger);
        return result === undefined ? [] : [[category, result]];
      }),
    );
  return {
    supportTrigger: true,
    triggerCategory: entries.map(([category]) => category),
    keyword: collect(({ keyword }) => keyword),
    charType: collect(({ charType }) => charType),
    triggerComponent,
    triggerArray: entries.flatMap(([, { rows = [] }]) => rows),
    triggerObject: (functions, item, category) =>
      table.get(category)?.label(functions[category], item) ?? { message: appText("未知") },
    triggerNewSelectByCategory: (category) => table.get(category)?.rows?.map((row) => ({ ...row })),
    triggerSelectIndex: (stored, category) => (stored ? table.get(category)?.rowOf?.(stored) : -1),
    triggerNewJsonByCategory: (category, picked) => table.get(category)?.make?.(picked),
    ...own,
  };
}

/**
 * Buttons that trigger a linkage when pressed. `keyword` is the field that contains the button in the device's report,
 * `reportKeys` the name of the view that shows the buttons.
 */
export const touchTrigger = (keyword: "channel" | "button_id", reportKeys: string): DeviceLinkBlock =>
  triggerBlock(
    "TouchDeviceLinkPage",
    {
      touch: {
        keyword: [keyword],
        charType: "int",
        label: () => ({ message: "", selectedIndex: 0 }),
        make: (keys) => ({ enum: keys }),
      },
    },
    { reportKeys },
  );
