import { memo } from "react";
import { appText, textAbout } from "#app/translation/appText";
import { Picture } from "#app/widgets/controls/Picture";
import { SegmentedControl } from "#app/widgets/controls/SegmentedControl";
import { usePress } from "#app/widgets/hooks/usePress";
import { actionLabel, type EditorItem, isToggleAction, type SwitchMode, sceneBlock } from "./editorItem";
import "./ActionList.css";

const STATES: readonly SwitchMode[] = ["on", "off", "reverse"];
const REVERSE = 2;
const ON_OFF = ["开", "关"];

/** The place of the button that its action stands for; one without an action counts as on. */
export function stateAt(item: EditorItem): number | undefined {
  if (isToggleAction(item)) return REVERSE;
  const place = item.function ? actionLabel(item)?.selectedIndex : 0;
  return typeof place === "number" ? place : undefined;
}

/** What its two buttons say. */
function wordsOf(item: EditorItem): string[] {
  const own = sceneBlock(item).sceneActionArray?.map(({ message }) => message);
  const say = item.deviceModel.attachInfo?.curtain ? (word: string) => textAbout("curtain", word) : appText;
  return own ?? ON_OFF.map(say);
}

interface ActionSwitchProps {
  /** Without it, it is that of a room. */
  item?: EditorItem;
  chosen: number | undefined;
  label: string;
  /** A third button has it change from on to off or back. */
  canReverse?: boolean | undefined;
  turn(state: SwitchMode): void;
}

/** The buttons of an item, or of a room. */
export function ActionSwitch({ item, chosen, label, canReverse, turn }: ActionSwitchProps) {
  const words = item ? wordsOf(item) : ON_OFF.map(appText);
  const texts = canReverse ? [...words, appText("反转")] : words;
  return <SegmentedControl texts={texts} chosen={chosen} choose={(place) => turn(STATES[place]!)} label={label} />;
}

/** What can be done to an item. */
export interface ActionHandlers {
  tap(item: EditorItem): void;
  longPress(item: EditorItem): void;
  turn(item: EditorItem, state: SwitchMode): void;
}

interface ActionRowProps {
  item: EditorItem;
  hand: ActionHandlers;
  /** What stands under its name, where it isn't how the action reads. */
  note?: string;
  /** What stands at its end, where nothing can be switched. */
  told?: string | undefined;
  /** Offers to change from on to off or back, if its kind can. */
  canReverse?: boolean;
}

/** One item of a list of actions: its picture shows what the action brings. It is painted anew only with another item. */
export const ActionRow = memo(({ item, hand, note, told, canReverse }: ActionRowProps) => {
  const press = usePress(
    () => hand.tap(item),
    () => hand.longPress(item),
  );
  const { showSwitch, supportReverse } = sceneBlock(item);
  const isOff = showSwitch && stateAt(item) === 1;
  const message = isToggleAction(item) ? appText("反转") : actionLabel(item)?.message;
  return (
    <div className="row item action">
      <Picture isGround name={item.icon ?? ""} look={isOff ? "off" : "on"} />
      <button type="button" className="what" {...press}>
        <span className="one">{item.name}</span>
        <i className="one">{note ?? message}</i>
      </button>
      {told && <span className="told one">{told}</span>}
      {showSwitch && (
        <ActionSwitch
          item={item}
          chosen={stateAt(item)}
          label={item.name}
          canReverse={canReverse && supportReverse}
          turn={(state) => hand.turn(item, state)}
        />
      )}
    </div>
  );
});
