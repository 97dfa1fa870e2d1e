import type { DeviceKind } from "../devices/DeviceKind";
import { families, type KindName } from "../devices/deviceKinds";
import { gateways, intercoms } from "../devices/gateways";
import type { HousePlan, PlannedDevice, PlannedMeter, PlannedRoom } from "./HousePlan";

/** One of each kind; the first gateway is the one that the devices hang on. */
const oneOfEach = (kinds: Record<string, DeviceKind>) =>
  Object.entries(kinds).map(([kind, { typeName }]) => ({ name: typeName, kind: kind as KindName }));

/** A device of this kind, or one of each of its variants. */
const devicesOf = ([kind, { typeName, variants }]: [string, DeviceKind]): PlannedDevice[] =>
  (variants ?? [{ name: typeName, state: {} }]).map(({ name, state }) => ({ name, kind: kind as KindName, state }));

const meters: Record<string, PlannedMeter[]> = {
  能源: [
    { name: "导轨电表", type: 0, device: "导轨电表", reading: { switch_ch1: true, electricity: 2046.7 } },
    { name: "电能表", type: 1, device: "导轨电表", reading: { switch_ch1: true, electricity: 310.2 } },
    { name: "采集电表", type: 2, device: "电表采集器", reading: { switch_ch1: true, electricity: 96.5 } },
  ],
};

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
      meters: meters[name],
    }),
  ),
  scenes: [
    { name: "全开", picture: 11, actions: "on" },
    { name: "全关", picture: 12, actions: "off" },
    { name: "报警", picture: 3, actions: { 多功能网关: { alarm: true } } },
  ],
  common: [],
};
