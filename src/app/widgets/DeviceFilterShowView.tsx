import { useState } from "react";
import { TYPE_GROUP_FILTER_ARRAY_SCENE } from "../catalogue/GroupFilter";
import { DeviceFilterBar } from "./DeviceFilterBar";
import {
  type ChooserItem,
  type DeviceFilter,
  isAllFilter,
  meetFilterConditions,
  NO_FILTER,
  roomKey,
} from "./meetFilterConditions";
import type { ChooserRoom } from "./sectionsByRoom";

interface DeviceFilterShowViewProps<R extends ChooserRoom, T extends ChooserItem> {
  roomArray?: readonly R[];
  deviceArray?: readonly T[];
  isShowDeviceType?: boolean;
  /** Told after every choice, never when only the lists change: all rooms, the items that pass, whether none was left out. */
  filterCallBack?(rooms: readonly R[], items: T[], isAllFilter: boolean): void;
}

/** The filter above a list from which devices are picked. Its open lists close with the page. */
export function DeviceFilterShowView<R extends ChooserRoom, T extends ChooserItem>({
  roomArray = [],
  deviceArray = [],
  isShowDeviceType = true,
  filterCallBack,
}: DeviceFilterShowViewProps<R, T>) {
  const [filter, setFilter] = useState(NO_FILTER);
  if (deviceArray.length === 0) return null;
  const offered = new Set([...deviceArray.map(({ roomId }) => roomKey(roomId)), filter.filterDeviceRoom]);
  const choose = (next: DeviceFilter) => {
    setFilter(next);
    filterCallBack?.(roomArray, deviceArray.filter(meetFilterConditions(next)), isAllFilter(next));
  };
  return (
    <DeviceFilterBar
      filter={filter}
      choose={choose}
      groups={isShowDeviceType ? TYPE_GROUP_FILTER_ARRAY_SCENE : undefined}
      rooms={roomArray.filter(({ roomId }) => offered.has(roomKey(roomId)))}
    />
  );
}
