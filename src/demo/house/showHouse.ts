import type { DeviceKind } from "../devices/DeviceKind";
import { families, type KindName } from "../devices/deviceKinds";
import type { HousePlan, PlannedDevice, PlannedMeter, PlannedRoom } from "./HousePlan";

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
  gateways: [{ name: "智能网关" }, { name: "四寸屏网关", kind: "gatewayFourInch" }],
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
  ],
  common: [],
};
