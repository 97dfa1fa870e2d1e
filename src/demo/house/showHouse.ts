import type { DeviceKind } from "../devices/DeviceKind";
import { families, type KindName } from "../devices/deviceKinds";
import { gateways, intercoms } from "../devices/gateways";
import type { HousePlan, PlannedDevice, PlannedRoom } from "./HousePlan";

/** One of each kind; the first gateway is the one that the devices hang on. */
const oneOfEach = (kinds: Record<string, DeviceKind>) =>
  Object.entries(kinds).map(([kind, { typeName }]) => ({ name: typeName, kind: kind as KindName }));

/** A device of this kind, or one of each of its variants. */
const devicesOf = ([kind, { typeName, variants }]: [string, DeviceKind]): PlannedDevice[] =>
  (variants ?? [{ name: typeName, state: {} }]).map(({ name, state }) => ({ name, kind: kind as KindName, state }));

/** A house with one device of every kind, a room a family. */
export const showHouse: HousePlan = {
  name: "样板间",
  location: "杭州",
  gateways: oneOfEach(gateways),
  intercoms: oneOfEach(intercoms),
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
    { name: "报警", picture: 3, actions: { 多功能网关: { alarm: true } } },
  ],
  common: [],
};
