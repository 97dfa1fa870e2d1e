import { type Ref, useImperativeHandle, useState } from "react";
import type { HomeRecord, SceneRecord } from "../../base/records";
import { requireDeviceOnOffState, requireDeviceOnOffStateImage, setCardState } from "../../catalogue/DataConvertCenter";
import { windowSize } from "../../platform/phone";
import { DragOrder } from "../../widgets/DragOrder";
import { COMMON, entryOf, nameOf } from "../home/homeLists";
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

function DeviceTile({ device }: { device: HomeRecord }) {
  const icon = requireDeviceOnOffStateImage(device);
  const switchState = requireDeviceOnOffState(device);
  const cardState = setCardState(device);
  return (
    <OrderDeviceCard
      width={(windowSize().width - 25) / 2 - 1}
      icon={icon}
      switchState={switchState}
      cardState={cardState}
      // Read last: on a gateway's network the functions above clear it.
      isOffLine={device.offlineState}
      title={device.alias}
    />
  );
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
      className={isDevice ? "cards" : "panel scenes"}
    >
      {(item) =>
        "sceneId" in item ? (
          <div className="scene">
            <SceneFace scene={item} />
          </div>
        ) : (
          <DeviceTile device={item} />
        )
      }
    </DragOrder>
  );
}
