import type { DeviceKind } from "../devices/DeviceKind";
import { families, type KindName } from "../devices/deviceKinds";
import type { HousePlan, PlannedDevice, PlannedRoom } from "./HousePlan";

/** A device of this kind, or one of each of its variants. */
const devicesOf = ([kind, { typeName, variants }]: [string, DeviceKind]): PlannedDevice[] =>
  (variants ?? [{ name: typeName, state: {} }]).map(({ name, state }) => ({ name, kind: kind as KindName, state }));

/** A house with one device of every kind, a room a family. */
export const showHouse: HousePlan = {
  name: "样板间",
  location: "杭州",
  gateways: [{ name: "智能网关" }, { name: "四寸屏网关", kind: "gatewayFourInch" }],
  rooms: Object.entries(families).map(
    ([name, kinds], index): PlannedRoom => ({
      name,
      picture: index,
      gateway: 0,
      devices: Object.entries(kinds).flatMap(devicesOf),
    }),
  ),
  scenes: [
    { name: "全开", picture: 11, actions: "on" },
    { name: "全关", picture: 12, actions: "off" },
  ],
  common: [],
};
