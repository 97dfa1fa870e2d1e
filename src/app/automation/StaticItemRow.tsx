import { Picture } from "#app/widgets/controls/Picture";
import { usePress } from "#app/widgets/hooks/usePress";
import type { EditorItem } from "./editorItem";

interface StaticItemRowProps<Item extends EditorItem> {
  item: Item;
  /** Text for the item's condition or action. */
  text: string;
  longPress(item: Item): void;
}

/** An item whose condition or action can't be edited. A long press can delete it. */
export function StaticItemRow<Item extends EditorItem>({ item, text, longPress }: StaticItemRowProps<Item>) {
  const press = usePress(
    () => undefined,
    () => longPress(item),
  );
  return (
    <div className="row item">
      <Picture name={item.icon ?? ""} look="plain" />
      <button type="button" className="what" {...press}>
        <span className="one">{item.name}</span>
      </button>
      <span className="val one">{text}</span>
    </div>
  );
}
