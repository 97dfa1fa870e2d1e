import type { ActionLabel, SceneBlock } from "#app/base/attachInfo";
import type { Fields } from "#app/base/records";
import { appText } from "#app/translation/appText";
import { type ControlType, controlTypes } from "./panels/controlTypes";
import type { Uses } from "./Uses";

export const onOffText = (isOn: unknown): string => appText(isOn ? "开" : "关");

/** Returns the label of an action that switches on or off. */
export const onOffLabel = (isOn: unknown): ActionLabel => ({
  message: onOffText(isOn),
  selectedIndex: isOn ? 0 : 1,
});

/** An action that sets one field to on or off, with two buttons in its row. */
export function onOffAction<Field extends string>(
  type: ControlType,
  field: Field,
  channel?: number,
): Partial<SceneBlock> & Uses<Field> {
  const action = (isOn: boolean): Fields => ({ type, ...(channel && { ch: channel }), [field]: isOn });
  return {
    supportCommon: true,
    showSwitch: true,
    jsonDefault: () => action(true),
    jsonAccordState: (state, current = action(true)) => Object.assign(current, { [field]: state === "on" }),
    actionObject: (stored) => onOffLabel(stored[field]),
  };
}

/**
 * An action that the user selects from a list. The first two rows are also "on" and "off". All rows share the fields
 * `common`. A stored action that matches no row gets the label of row `otherwise`, or none by default.
 */
export function selectAction<Field extends string>(
  rows: readonly (readonly [label: string, fields: Partial<Record<Field, unknown>>])[],
  common: Fields & { type: ControlType },
  otherwise?: number,
): Partial<SceneBlock> & Uses<Field> {
  const action = (row: number): Fields | undefined => rows[row] && structuredClone({ ...common, ...rows[row][1] });
  const isRow = (stored: Fields, fields: Fields): boolean =>
    Object.entries(fields).every(([field, value]) => stored[field] === value);
  return {
    supportCommon: true,
    showSwitch: true,
    showAlert: true,
    actionComponent: "SceneCommon",
    actionArray: rows.map(([label]) => appText(label)),
    jsonDefault: () => action(0)!,
    jsonAccordState: (state) => action(state === "on" ? 0 : 1)!,
    jsonAccordAlert: (_isOn, _channel, row) => action(row),
    actionObject(stored) {
      const match = rows.findIndex(([, fields]) => isRow(stored, fields));
      const row = match < 0 ? otherwise : match;
      return row === undefined ? undefined : { message: appText(rows[row]![0]), selectedIndex: row };
    },
  };
}

/** Switches a siren on or off. Editors open its rows instead of showing two buttons. */
export function sirenAction<Field extends string>(field: Field): Partial<SceneBlock> & Uses<Field> {
  const set = (isOn: boolean) => ({ [field]: isOn }) as Record<Field, boolean>;
  const rows = [
    ["报警", set(true)],
    ["解除报警", set(false)],
  ] as const;
  return { ...selectAction(rows, { type: controlTypes.dimmer, ch: 1 }, 1), showSwitch: false };
}
