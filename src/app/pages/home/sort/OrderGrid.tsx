import { type Ref, useImperativeHandle, useState } from "react";
import type { HomeRecord, SceneRecord } from "#app/base/records";
import { SceneFace } from "#app/pages/editors/scene/SceneBtn";
import { cardWidth } from "#app/pages/home/card/CardGrid";
import { COMMON, entryOf, nameOf } from "#app/pages/home/card/homeLists";
import { DragOrder } from "#app/widgets/lists/DragOrder";
import { OrderDeviceCard } from "./OrderDeviceCard";

export type OrderItem = SceneRecord | HomeRecord;

export interface OrderHandle {
  /** The items as the user has arranged them. */
  getSortedDataSource(): OrderItem[];
}

export interface OrderGridProps {
  dataSource: OrderItem[];
  isDevice?: boolean;
  ref: Ref<OrderHandle>;
}

/** Scenes or device cards that are dragged into order. */
export function OrderGrid({ dataSource, isDevice = false, ref }: OrderGridProps) {
  const [items, setItems] = useState(dataSource);
  useImperativeHandle(ref, () => ({ getSortedDataSource: () => items }), [items]);
  return (
    <DragOrder
      items={items}
      keyOf={(item) => nameOf(entryOf(item, COMMON))}
      nameOf={({ alias }) => alias ?? ""}
      change={setItems}
      isGrid
      className={isDevice ? "cards" : "frosted scenes"}
    >
      {(item) =>
        "sceneId" in item ? (
          <div className="scene">
            <SceneFace scene={item} />
          </div>
        ) : (
          <OrderDeviceCard device={item} width={cardWidth()} />
        )
      }
    </DragOrder>
  );
}
