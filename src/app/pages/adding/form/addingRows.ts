import { type Dispatch, type SetStateAction, useState } from "react";
import type { Id } from "#app/base/records";
import { sameId } from "#app/base/sameId";
import { AppData } from "#app/model/AppData";
import { appText } from "#app/translation/appText";
import type { AddingRow } from "./AddingPage";
import type { AddDeviceRouteParams } from "./openAdding";

/** Row for the name. Defaults to the name that the device reports, if there is one. */
export function useNameRow(own = ""): { row: AddingRow; name: string; setName: Dispatch<SetStateAction<string>> } {
  const [name, setName] = useState(own);
  const row = { label: appText("名称："), value: name, change: setName, placeholder: appText("请输入设备名称") };
  return { row, name, setName };
}

/** Row for the room. Defaults to the first one. Rooms that are added while the page is open are missing. */
export function useRoomRow({ roomId: wanted = "", roomName = "" }: Partial<AddDeviceRouteParams> = {}): {
  row: AddingRow;
  roomId: Id | undefined;
} {
  const [rooms] = useState(() => [...AppData.roomMap.values()]);
  const [chosen, choose] = useState(wanted === "" ? rooms[0] : { roomId: wanted, roomName });
  const row = {
    label: appText("所属房间："),
    value: chosen ? (chosen.roomName ?? "") : appText("没有房间"),
    choices: rooms.map((room) => ({
      title: room.roomName ?? "",
      isSelected: sameId(room.roomId, chosen?.roomId),
      choose: () => choose(room),
    })),
  };
  return { row, roomId: chosen?.roomId };
}

/**
 * Row for the gateway. Defaults to the first online one. A new device that replaces another one keeps its gateway
 * (`fixed`).
 */
export function useGatewayRow(fixed?: string): { row: AddingRow; gatewayDeviceKey: string | undefined } {
  const [gateways] = useState(() => [...AppData.gatewayMap.values()].filter(({ offline }) => !offline));
  const [chosen, choose] = useState(
    fixed === undefined ? gateways[0] : gateways.find(({ deviceKey }) => deviceKey === fixed),
  );
  const row = {
    label: appText("所属网关："),
    value: gateways.length === 0 ? appText("当前没有在线网关") : (chosen?.alias ?? ""),
    choices: gateways.map((gateway) => ({
      title: gateway.alias ?? "",
      isSelected: gateway === chosen,
      choose: () => choose(gateway),
    })),
    isLocked: fixed !== undefined,
  };
  return { row, gatewayDeviceKey: chosen?.deviceKey };
}
