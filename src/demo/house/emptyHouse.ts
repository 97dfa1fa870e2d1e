import type { House } from "./House";

/** What a new account begins with. */
export const emptyHouse = (houseId: number): House => ({
  record: { houseId, name: "我的家庭", location: "" },
  rooms: new Map(),
  gateways: new Map(),
  intercoms: new Map(),
  devices: new Map(),
  meters: [],
  scenes: new Map(),
  common: [],
  replacements: [],
  lastId: 10_000,
});
