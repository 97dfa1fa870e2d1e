import { type Dispatch, type SetStateAction, useState } from "react";
import type { Id, RoomRecord } from "#app/base/records";
import { sameId } from "#app/base/sameId";
import { AppData } from "#app/model/AppData";
import type { Navigator } from "#app/navigation/stack";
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

/**
 * Row for the room. Defaults to the first one, also after another phone has deleted the selected one. The user can also
 * add a room, which is then selected.
 */
export function useRoomRow({ roomId: wanted = "", roomName = "" }: Partial<AddDeviceRouteParams> = {}): {
  row: AddingRow;
  roomId: Id | undefined;
} {
  useModelEvents("room");
  const rooms = [...AppData.roomMap.values()];
  const [choice, select] = useState<{ room: RoomRecord | undefined; isNew: boolean }>({
    room: wanted === "" ? rooms[0] : { roomId: wanted, roomName },
    isNew: false,
  });
  const { room, isNew } = choice;
  const listed = rooms.find(({ roomId }) => sameId(roomId, room?.roomId));
  // A room that the user has just added may not be in the model yet. Any other missing room was deleted.
  if (listed && isNew) select({ room, isNew: false });
  const selected = listed ?? (isNew ? room : rooms[0]);
  const choices = rooms.map((option) => ({
    title: option.roomName ?? "",
    isSelected: option === selected,
    choose: () => select({ room: option, isNew: false }),
  }));
  const addRoom = {
    title: appText("添加房间"),
    choose: (navigator: Navigator) =>
      openRoomEditor(navigator, undefined, (added) => select({ room: added, isNew: true })),
  };
  const row = {
    label: appText("所属房间："),
    value: selected ? (selected.roomName ?? "") : appText("没有房间"),
    choices: [...choices, addRoom],
  };
  return { row, roomId: selected?.roomId };
}

const onlineGateways = () => [...AppData.gatewayMap.values()].filter(({ offline }) => !offline);

/**
 * Row for the gateway. Offers those that were online when the form opened, and selects the first one. If there was none,
 * the user can add one. A new device that replaces another one keeps its gateway (`fixed`).
 */
export function useGatewayRow(fixed?: string): { row: AddingRow; gatewayDeviceKey: string | undefined } {
  const [initialGateways] = useState(onlineGateways);
  useModelEvents("intercom");
  const gateways = initialGateways.length > 0 ? initialGateways : onlineGateways();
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
    choices: gateways.length > 0 ? choices : [{ title: appText("添加网关"), choose: openAddDevice }],
    isLocked: fixed !== undefined,
  };
  return { row, gatewayDeviceKey: selected?.deviceKey };
}
