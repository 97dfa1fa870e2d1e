import { type Dispatch, type SetStateAction, useState } from "react";
import type { EventName } from "#app/base/events";
import type { Id } from "#app/base/records";
import { sameId } from "#app/base/sameId";
import { AppData } from "#app/model/AppData";
import { openRoomEditor } from "#app/pages/home/room/openRoomEditor";
import { appText } from "#app/translation/appText";
import { useModelEvents } from "#app/widgets/hooks/useModel";
import type { AddingRow } from "./AddingPage";
import { openAddDevice } from "./openAddDevice";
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

/** Returns the list as it was when the form opened. An empty one follows the model: the user may add something. */
function useInitialList<T>(read: () => T[], event: EventName): T[] {
  const [initial] = useState(read);
  useModelEvents(event);
  return initial.length > 0 ? initial : read();
}

/** Row for the room. Defaults to the first one. In a home without rooms, it offers to add one. */
export function useRoomRow({ roomId: wanted = "", roomName = "" }: Partial<AddDeviceRouteParams> = {}): {
  row: AddingRow;
  roomId: Id | undefined;
} {
  const rooms = useInitialList(() => [...AppData.roomMap.values()], "room");
  const initial = wanted === "" ? rooms[0] : { roomId: wanted, roomName };
  const [selected = initial, select] = useState<typeof initial>();
  const choices = rooms.map((room) => ({
    title: room.roomName ?? "",
    isSelected: sameId(room.roomId, selected?.roomId),
    choose: () => select(room),
  }));
  const row = {
    label: appText("所属房间："),
    value: selected ? (selected.roomName ?? "") : appText("没有房间"),
    choices: rooms.length === 0 ? [{ title: appText("添加房间"), choose: openRoomEditor }] : choices,
  };
  return { row, roomId: selected?.roomId };
}

const onlineGateways = () => [...AppData.gatewayMap.values()].filter(({ offline }) => !offline);

interface GatewayRowOptions {
  /** The gateway of the device that the new one replaces. */
  fixed?: string | undefined;
  /** Whether the row offers to add a gateway if none is online. */
  canAdd?: boolean;
}

/** Row for the gateway. Defaults to the first online one. */
export function useGatewayRow({ fixed, canAdd = false }: GatewayRowOptions = {}): {
  row: AddingRow;
  gatewayDeviceKey: string | undefined;
} {
  const gateways = useInitialList(onlineGateways, "intercom");
  const initial = fixed === undefined ? gateways[0] : gateways.find(({ deviceKey }) => deviceKey === fixed);
  const [selected = initial, select] = useState<typeof initial>();
  const choices = gateways.map((gateway) => ({
    title: gateway.alias ?? "",
    isSelected: gateway === selected,
    choose: () => select(gateway),
  }));
  const row = {
    label: appText("所属网关："),
    value: gateways.length === 0 ? appText("当前没有在线网关") : (selected?.alias ?? ""),
    choices: gateways.length === 0 && canAdd ? [{ title: appText("添加网关"), choose: openAddDevice }] : choices,
    isLocked: fixed !== undefined,
  };
  return { row, gatewayDeviceKey: selected?.deviceKey };
}
