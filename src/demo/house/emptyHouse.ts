import { inLanguage } from "../language/inLanguage";
import type { House } from "./House";

const DEFAULT_ROOM = 10_000;

/** The house of a new account. It only has its default room. */
export const emptyHouse = (houseId: number): House => ({
  record: { houseId, name: inLanguage("我的家庭"), location: "" },
  rooms: new Map([
    [
      String(DEFAULT_ROOM),
      { roomId: DEFAULT_ROOM, roomName: inLanguage("我的房间"), houseId, imageId: 1, status: "1" },
    ],
  ]),
  gateways: new Map(),
  intercoms: new Map(),
  devices: new Map(),
  meters: [],
  loads: new Map(),
  scenes: new Map(),
  zones: new Map(),
  common: [],
  replacements: [],
  energyClasses: [],
  lastId: DEFAULT_ROOM,
});
