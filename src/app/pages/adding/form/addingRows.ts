import { type Dispatch, type SetStateAction, useState } from "react";
import type { Id } from "#app/base/records";
import { sameId } from "#app/base/sameId";
import { AppData } from "#app/model/AppData";
import { appText } from "#app/translation/appText";
import type { AddingRow } from "./AddingPage";
import type { AddDeviceRouteParams } from "./openAdding";

/** Row for the name. Defaults to the name that the device reports, if there is one. */
export function useNameRow(initialName = ""): {
  row: AddingRow;
  name: string;
  setName: Dispatch<SetStateAction<string>>;
} {
  const [name, setName] = useState(initialName);
  const row = { label: appText("名称："), value: name, change: setName, placeholder: appText("请输入设备名称") };
  return { row, name, setName };
}

/** Row for the room. Defaults to the first one. Rooms that are added while the page is open are missing. */
export function useRoomRow({ roomId: wanted = "", roomName = "" }: Partial<AddDeviceRouteParams> = {}): {
  row: AddingRow;
  roomId: Id | undefined;
} {
  const [rooms] = useState(() => [...AppData.roomMap.values()]);
  const [selected, select] = useState(wanted === "" ? rooms[0] : { roomId: wanted, roomName });
  const row = {
    label: appText("所属房间："),
    value: selected ? (selected.roomName ?? "") : appText("没有房间"),
    choices: rooms.map((room) => ({
      title: room.roomName ?? "",
      isSelected: sameId(room.roomId, selected?.roomId),
      choose: () => select(room),
    })),
  };
  return { row, roomId: selected?.roomId };
}

/**
 * Row for the gateway. Defaults to the first online one. A new device that replaces another one keeps its gateway
 * (`fixed`).
 */
export function useGatewayRow(fixed?: string): { row: AddingRow; gatewayDeviceKey: string | undefined } {
  const [gateways] = useState(() => [...AppData.gatewayMap.values()].filter(({ offline }) => !offline));
  const [selected, select] = useState(
    fixed === undefined ? gateways[0] : gateways.find(({ deviceKey }) => deviceKey === fixed),
  );
  const row = {
    label: appText("所属网关："),
    value: gateways.length === 0 ? appText("当前没有在线网关") : (selected?.alias ?? ""),
    choices: gateways.map((gateway) => ({
      title: gateway.alias ?? "",
      isSelected: gateway === selected,
      choose: () => select(gateway),
    })),
    isLocked: fixed !== undefined,
  };
  return { row, gatewayDeviceKey: selected?.deviceKey };
}
