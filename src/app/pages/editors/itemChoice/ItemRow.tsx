import { memo } from "react";
import type { DefenceItem, SceneListItem } from "#app/automation/editorItem";
import { ROW_HEIGHT } from "#app/widgets/lists/ChooserList";
import { CommonCell_PTP } from "#app/widgets/lists/CommonCell_PTP";

export type Item = SceneListItem | DefenceItem;

export const isChosen = (item: Item): boolean => item.function !== undefined;

interface ItemRowProps {
  item: Item;
  set(items: Item[], chosen: boolean): void;
}

/** Memoized. Items are replaced, not changed, so a tap in a long list renders only one row. */
export const ItemRow = memo(({ item, set }: ItemRowProps) => (
  <CommonCell_PTP
    cHeight={ROW_HEIGHT}
    showImageTitleLine
    leftImage={item.icon}
    leftLook="plain"
    title={item.name}
    isSelected={isChosen(item)}
    clickAction={() => set([item], !isChosen(item))}
  />
));
