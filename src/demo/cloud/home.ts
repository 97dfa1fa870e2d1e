import type { DemoHome } from "../DemoHome";
import type { Device } from "../devices/Device";
import type { CloudRequest } from "./CloudRequest";

function initialData({ house }: DemoHome): unknown {
  const contents = new Map<string, Device[]>([...house.rooms.keys()].map((id) => [id, []]));
  for (const device of house.devices.values()) contents.get(String(device.record.roomId))?.push(device);
  const roomList = [...house.rooms].map(([id, room]) => ({
    ...room,
    deviceList: contents.get(id),
    meterList: house.meters.filter(({ roomId }) => String(roomId) === id),
  }));
  return {
    houseList: [
      {
        ...house.record,
        roomList,
        gatewayList: [...house.gateways.values()],
        intercomList: [...house.intercoms.values()],
        sceneList: [...house.scenes.values()],
        defenceList: [],
      },
    ],
  };
}

export const homeRequests: CloudRequest[] = [
  { name: "INIT_DATA", method: "PUT", path: "/authsec/user/mobile/initial", handle: ({ home }) => initialData(home) },
];
