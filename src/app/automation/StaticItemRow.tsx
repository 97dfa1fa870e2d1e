import { Picture } from "#app/widgets/controls/Picture";
import { usePress } from "#app/widgets/hooks/usePress";
import type { EditorItem } from "./editorItem";

interface ToldRowProps<Item extends EditorItem> {
  item: Item;
  /** What it watches for or does, where there is nothing to choose. */
  told: string;
  longPress(item: Item): void;
}

/** An item that only tells its part. */
export function StaticItemRow<Item extends EditorItem>({ item, told, longPress }: ToldRowProps<Item>) {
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
      <span className="val one">{told}</span>
    </div>
  );
}
