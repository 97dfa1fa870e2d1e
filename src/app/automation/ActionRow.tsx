import { memo } from "react";
import { appText, textInContext } from "#app/translation/appText";
import { Picture } from "#app/widgets/controls/Picture";
import { SegmentedControl } from "#app/widgets/controls/SegmentedControl";
import { usePress } from "#app/widgets/hooks/usePress";
import { actionLabel, type EditorItem, isToggleAction, type SwitchMode, sceneBlockOf } from "./editorItem";
import "./ActionList.css";

const STATES: readonly SwitchMode[] = ["on", "off", "reverse"];
const REVERSE = 2;
const ON_OFF = ["开", "关"];

/**
 * Returns the index of the button for the item's action (0: on, 1: off, 2: toggle), or `undefined` if there is none.
 * Without an action it is 0.
 */
export function actionButtonIndex(item: EditorItem): number | undefined {
  if (isToggleAction(item)) return REVERSE;
  const index = item.function ? actionLabel(item)?.selectedIndex : 0;
  return typeof index === "number" ? index : undefined;
}

/** Returns the labels of an item's buttons. */
function labelsOf(item: EditorItem): string[] {
  const labels = sceneBlockOf(item).sceneActionArray?.map(({ message }) => message);
  const translate = item.deviceModel.attachInfo?.curtain ? (word: string) => textInContext("curtain", word) : appText;
  return labels ?? ON_OFF.map(translate);
}

interface ActionSwitchProps {
  /** Omit for the buttons of a room. */
  item?: EditorItem;
  selected: number | undefined;
  label: string;
  /** Adds a third button, which toggles. */
  canReverse?: boolean | undefined;
  choose(state: SwitchMode): void;
}

/** The buttons that switch an item, or all items of a room. */
export function ActionSwitch({ item, selected, label, canReverse, choose }: ActionSwitchProps) {
  const labels = item ? labelsOf(item) : ON_OFF.map(appText);
  const texts = canReverse ? [...labels, appText("反转")] : labels;
  return (
    <SegmentedControl texts={texts} selected={selected} choose={(index) => choose(STATES[index]!)} label={label} />
  );
}

/** Event handlers for an item's row. */
export interface ActionHandlers {
  tap(item: EditorItem): void;
  longPress(item: EditorItem): void;
  switchItem(item: EditorItem, state: SwitchMode): void;
}

interface ActionRowProps {
  item: EditorItem;
  handlers: ActionHandlers;
  /** Text below the name. Defaults to the action's label. */
  note?: string;
  /** Text at the end of the row, for items without buttons. */
  text?: string | undefined;
  /** Offers to toggle the item, if its kind supports it. */
  canReverse?: boolean;
}

/**
 * An item in a list of actions. Its icon shows the state after the action. Memoized, so that a change renders only its
 * own row.
 */
export const ActionRow = memo(({ item, handlers, note, text, canReverse }: ActionRowProps) => {
  const press = usePress(
    () => handlers.tap(item),
    () => handlers.longPress(item),
  );
  const { showSwitch, supportReverse } = sceneBlockOf(item);
  const isOff = showSwitch && actionButtonIndex(item) === 1;
  const message = isToggleAction(item) ? appText("反转") : actionLabel(item)?.message;
  return (
    <div className="row item action">
      <Picture isGround name={item.icon ?? ""} look={isOff ? "off" : "on"} />
      <button type="button" className="what" {...press}>
        <span className="one">{item.name}</span>
        <i className="one">{note ?? message}</i>
      </button>
      {text && <span className="told one">{text}</span>}
      {showSwitch && (
        <ActionSwitch
          item={item}
          selected={actionButtonIndex(item)}
          label={item.name}
          canReverse={canReverse && supportReverse}
          choose={(state) => handlers.switchItem(item, state)}
        />
      )}
    </div>
  );
});
