import type { Fields } from "#app/base/records";
import { updateReadings } from "../devices/updateReadings";
import { updateMeterValue } from "../house/newMeter";
import type { CloudCall, CloudRequest } from "./CloudRequest";
import { withBrokerLogin } from "./wifiAccess";

function initialData(call: CloudCall): unknown {
  const { house } = call.home;
  const contents = new Map<string, Fields[]>([...house.rooms.keys()].map((id) => [id, []]));
  for (const device of house.devices.values()) {
    updateReadings(device);
    contents.get(String(device.record.roomId))?.push(withBrokerLogin(call, device));
  }
  const roomList = [...house.rooms].map(([id, room]) => ({
    ...room,
    deviceList: contents.get(id),
    meterList: house.meters
      .filter(({ roomId }) => String(roomId) === id)
      .map((meter) => updateMeterValue(house, meter)),
  }));
  return {
    houseList: [
      {
        ...house.record,
        roomList,
        gatewayList: [...house.gateways.values()],
        intercomList: [...house.intercoms.values()],
        sceneList: [...house.scenes.values()],
        defenceList: [...house.zones.values()],
      },
    ],
  };
}

export const homeRequests: CloudRequest[] = [
  { name: "INIT_DATA", method: "PUT", path: "/authsec/user/mobile/initial", handle: initialData },
];
