import { type Ref, useImperativeHandle, useState } from "react";
import { isReordered } from "#app/base/isReordered";
import type { HomeRecord, SceneRecord } from "#app/base/records";
import { SceneIconAndName } from "#app/pages/editors/scene/SceneBtn";
import { cardWidth } from "#app/pages/home/card/CardGrid";
import { FAVORITE_TYPES, orderEntryKey, toOrderEntry } from "#app/pages/home/card/homeLists";
import { SortableList } from "#app/widgets/lists/SortableList";
import { OrderDeviceCard } from "./OrderDeviceCard";

export type OrderItem = SceneRecord | HomeRecord;

export interface OrderGridHandle {
  /** Returns the items in the user's order. */
  getSortedDataSource(): OrderItem[];
}

export interface OrderGridProps {
  dataSource: OrderItem[];
  isDevice?: boolean;
  /** Called after each drop with whether the order differs from that of `dataSource`. */
  reorder(isChanged: boolean): void;
  ref: Ref<OrderGridHandle>;
}

/** Grid of scenes or device cards that the user sorts by dragging. */
export function OrderGrid({ dataSource, isDevice = false, reorder, ref }: OrderGridProps) {
  const [items, setItems] = useState(dataSource);
  const change = (newItems: OrderItem[]) => {
    setItems(newItems);
    reorder(isReordered(newItems, dataSource));
  };
  useImperativeHandle(ref, () => ({ getSortedDataSource: () => items }), [items]);
  return (
    <SortableList
      items={items}
      keyOf={(item) => orderEntryKey(toOrderEntry(item, FAVORITE_TYPES))}
      nameOf={({ alias }) => alias ?? ""}
      change={change}
      isGrid
      className={isDevice ? "cards" : "frosted scenes"}
    >
      {(item) =>
        "sceneId" in item ? (
          <div className="scene">
            <SceneIconAndName scene={item} />
          </div>
        ) : (
          <OrderDeviceCard device={item} width={cardWidth()} />
        )
      }
    </SortableList>
  );
}
