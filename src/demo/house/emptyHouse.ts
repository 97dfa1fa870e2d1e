import { inLanguage } from "../language/inLanguage";
import type { House } from "./House";

/** The house of a new account. */
export const emptyHouse = (houseId: number): House => ({
  record: { houseId, name: inLanguage("我的家庭"), location: "" },
  rooms: new Map(),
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
  lastId: 10_000,
});
