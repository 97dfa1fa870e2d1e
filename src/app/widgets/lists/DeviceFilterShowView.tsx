import { Fragment, type ReactNode } from "react";
import { TYPE_GROUP_FILTER_ARRAY_SCENE } from "#app/catalogue/GroupFilter";
import { useDeviceFilter } from "../hooks/useDeviceFilter";
import { DeviceFilterBar } from "./DeviceFilterBar";
import { type FilterableItem, isAllFilter, meetFilterConditions, roomKey } from "./meetFilterConditions";
import type { ChooserRoom } from "./sectionsByRoom";

interface DeviceFilterShowViewProps<T extends FilterableItem> {
  roomArray: readonly ChooserRoom[];
  deviceArray: readonly T[];
  isShowDeviceType?: boolean;
  /** Renders the list, again from its top after each change of the filter. Gets the matching items. */
  children(items: T[], isAllFilter: boolean): ReactNode;
}

/** A list from which the user selects devices, with the filter above it. */
export function DeviceFilterShowView<T extends FilterableItem>({
  roomArray,
  deviceArray,
  isShowDeviceType = true,
  children,
}: DeviceFilterShowViewProps<T>) {
  const hasDevices = deviceArray.length > 0;
  const { filter, choose } = useDeviceFilter(hasDevices);
  const offered = new Set([...deviceArray.map(({ roomId }) => roomKey(roomId)), filter.filterDeviceRoom]);
  return (
    <>
      {hasDevices && (
        <DeviceFilterBar
          filter={filter}
          choose={choose}
          groups={isShowDeviceType ? TYPE_GROUP_FILTER_ARRAY_SCENE : undefined}
          rooms={roomArray.filter(({ roomId }) => offered.has(roomKey(roomId)))}
        />
      )}
      <Fragment key={JSON.stringify(filter)}>
        {children(deviceArray.filter(meetFilterConditions(filter)), isAllFilter(filter))}
      </Fragment>
    </>
  );
}
