import type { HousePlan, PlannedDevice } from "./HousePlan";

const ROOM_SIZE = 25;

/** Mostly lamps, as in a big house. Every tenth device is a switch with three channels. */
function lamp(number: number): PlannedDevice {
  const state = { switch_ch1: number % 3 === 0 };
  if (number % 10 === 9) {
    const channels = [1, 2, 3].map((channel) => `灯${number}-${channel}`);
    return { name: `开关${number}`, kind: "threeTouchSwitchLampControl", channels, state };
  }
  const kind = (["dimingLamp", "switchControl", "dimingLamp", "colorLamp"] as const)[number % 4];
  return { name: `灯${number}`, kind, state };
}

/** A house with this many devices, to test the app's performance. */
export function largeHouse(devices: number): HousePlan {
  const rooms = Array.from({ length: Math.max(1, Math.ceil(devices / ROOM_SIZE)) }, (_, room) => {
    const first = room * ROOM_SIZE + 1;
    const length = Math.min(ROOM_SIZE, devices + 1 - first);
    const lamps = Array.from({ length }, (_, index) => lamp(first + index));
    return { name: `房间${room + 1}`, picture: room % 34, gateway: room % 4, devices: lamps };
  });
  return {
    name: "大房子",
    location: "杭州",
    gateways: [1, 2, 3, 4].map((number) => ({ name: `网关${number}` })),
    rooms,
    scenes: [{ name: "全关", picture: 12, room: rooms[0].name, actions: "off" }],
    common: rooms[0].devices.filter(({ channels }) => !channels).map(({ name }) => rooms[0].name + name),
  };
}
