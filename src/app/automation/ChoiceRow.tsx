import { appText } from "#app/translation/appText";
import { Picture } from "#app/widgets/controls/Picture";
import { SelectionMark } from "#app/widgets/controls/SelectionMark";
import type { SceneListItem } from "./editorItem";
import "./ChoiceRow.css";

interface ChoiceRowProps {
  /** Selected if it has an action or a condition. */
  item: SceneListItem;
  room: string | undefined;
  value: string | undefined;
  tap(): void;
  remove(): void;
}

/** A device that can be selected for a linkage. Its selection mark only deselects it. */
export const ChoiceRow = ({ item, room, value, tap, remove }: ChoiceRowProps) => {
  const isChosen = item.function !== undefined;
  return (
    <div className="row item choicerow">
      <button
        type="button"
        disabled={!isChosen}
        aria-hidden={!isChosen}
        aria-label={`${appText("删除")} ${item.name}`}
        onClick={remove}
      >
        <SelectionMark isSelected={isChosen} />
      </button>
      <Picture isGround name={item.icon ?? ""} look="plain" />
      <button type="button" className="what" aria-pressed={isChosen} onClick={tap}>
        <span className="one">{item.name}</span>
        <i className="one">{room}</i>
      </button>
      <span className="val one">{value}</span>
      <Picture name="common_click_right" className="go" />
    </div>
  );
};
