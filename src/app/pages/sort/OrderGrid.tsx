import { type Ref, useImperativeHandle, useState } from "react";
import type { HomeRecord, SceneRecord } from "../../base/records";
import { DragOrder } from "../../widgets/lists/DragOrder";
import { cardWidth } from "../card/CardGrid";
import { COMMON, entryOf, nameOf } from "../card/homeLists";
import { SceneFace } from "../scene/SceneBtn";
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
