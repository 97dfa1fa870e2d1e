import { AppData } from "#app/model/AppData";
import { DeviceFilterBar } from "./DeviceFilterBar";
import { NO_FILTER } from "./meetFilterConditions";

interface RoomFilterBarProps {
  /** The `roomKey` of the selected room, `undefined` for all rooms. */
  room: string | undefined;
  changeShowDevice(room: string | undefined): void;
}

/** A bar that filters lists by room. */
export const RoomFilterBar = ({ room, changeShowDevice }: RoomFilterBarProps) => (
  <DeviceFilterBar
    filter={{ ...NO_FILTER, ...(room !== undefined && { filterDeviceRoom: room }) }}
    choose={({ filterDeviceRoom }) => changeShowDevice(filterDeviceRoom)}
    rooms={[...AppData.roomMap.values()]}
    hasNames={false}
  />
);
