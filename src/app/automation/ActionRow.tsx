import { memo } from "react";
import { appText, textAbout } from "../translation/appText";
import { EitherOr } from "../widgets/controls/EitherOr";
import { Picture } from "../widgets/controls/Picture";
import { usePress } from "../widgets/hooks/usePress";
import { actionLabel, type EditorItem, sceneBlock } from "./editorItem";
import "./ActionList.css";

const STATES = ["on", "off"] as const;
const ON_OFF = ["开", "关"];

/** The place of the button that its action stands for; one without an action counts as on. */
export function stateAt(item: EditorItem): number | undefined {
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
  turn(state: "on" | "off"): void;
}

/** The two buttons of an item, or of a room. */
export function ActionSwitch({ item, chosen, label, turn }: ActionSwitchProps) {
  const texts = item ? wordsOf(item) : ON_OFF.map(appText);
  return <EitherOr texts={texts} chosen={chosen} choose={(place) => turn(STATES[place]!)} label={label} />;
}

/** What can be done to an item. */
export interface ActionHand {
  tap(item: EditorItem): void;
  longPress(item: EditorItem): void;
  turn(item: EditorItem, state: "on" | "off"): void;
}

interface ActionRowProps {
  item: EditorItem;
  hand: ActionHand;
  /** What stands under its name, where it isn't how the action reads. */
  note?: string;
  /** What stands at its end, where nothing can be switched. */
  told?: string | undefined;
}

/** One item of a list of actions: its picture shows what the action brings. It is painted anew only with another item. */
export const ActionRow = memo(({ item, hand, note, told }: ActionRowProps) => {
  const press = usePress(
    () => hand.tap(item),
    () => hand.longPress(item),
  );
  const { showSwitch } = sceneBlock(item);
  const label = actionLabel(item);
  const isOff = label?.selectedIndex === 1 && showSwitch;
  return (
    <div className="row item action">
      <Picture isGround name={item.icon ?? ""} look={isOff ? "off" : "on"} />
      <button type="button" className="what" {...press}>
        <span className="one">{item.name}</span>
        <i className="one">{note ?? label?.message}</i>
      </button>
      {told && <span className="told one">{told}</span>}
      {showSwitch && (
        <ActionSwitch item={item} chosen={stateAt(item)} label={item.name} turn={(state) => hand.turn(item, state)} />
      )}
    </div>
  );
});
