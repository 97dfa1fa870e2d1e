import type { Fields } from "#app/base/records";
import { climate } from "../devices/climate";
import type { DeviceKind } from "../devices/DeviceKind";
import { deviceFamilies, deviceKinds, type KindName } from "../devices/deviceKinds";
import { gateways, intercoms } from "../devices/gateways";
import { lamps } from "../devices/lamps";
import { panels } from "../devices/panels";
import { cameraSetup } from "./cameraSetup";
import { climateSetup } from "./climateSetup";
import { energyClasses, ROUTER } from "./demoHouse";
import type { HousePlan, PlannedDevice, PlannedMeter, PlannedRoom } from "./HousePlan";
import { oldLcdPanel, panelSetup } from "./panelSetup";
import { remoteSetup } from "./remoteSetup";
import { showcaseNames } from "./showcaseNames";
import { terminalSetup } from "./terminalSetup";

/** Returns a device of each kind. The first gateway is the one to which the devices are connected. */
const oneOfEach = (kinds: Record<string, DeviceKind>) =>
  Object.entries(kinds).map(([kind, { typeName }]) => ({ name: typeName, kind: kind as KindName, ...setups[kind] }));

/** Switches on every other lamp, so that both states are visible. New lamps are off. */
const everyOtherOn = (state: Fields, position: number): Fields =>
  Object.fromEntries(
    Object.entries(state).map(([field, value]) => {
      const [, channel] = /^switch_ch(\d)$/.exec(field) ?? [];
      return [field, channel && value === false ? (position + Number(channel)) % 2 === 1 : value];
    }),
  );

/** Single-wire switches communicate through the device with this number. */
const SUB1G = "200100";
const underSub1g = (aid: string) => ({ label: { aid, password: "4711", masterAid: SUB1G } });

/** Settings in addition to those of a new device. One of the air conditioners isn't set up yet. */
const setups: Record<string, Partial<PlannedDevice>> = {
  ...climateSetup,
  ...panelSetup,
  ...terminalSetup,
  ...remoteSetup,
  elecfloorHeatingTemControlPanel: {
    ...climateSetup.elecfloorHeatingTemControlPanel,
    heats: ["照明小四路 1", "照明小四路 2"],
  },
  CommonVrvConditionController: {},
  backgroundMusic: { key: "6C000001" },
  water: { state: { low_battery: true, voltage: 2410 } },
  sub1gTranslate: { label: { aid: SUB1G, password: "4711" } },
  onePressKeySingleFireWire: underSub1g("200101"),
  twoPressKeySingleFireWire: underSub1g("200102"),
  threePressKeySingleFireWire: underSub1g("200103"),
};

/** Returns a device of this kind, or one of each variant. Lamps on channels are named after their master. */
function devicesOf(kind: KindName, isLamp: boolean): PlannedDevice[] {
  if (Object.hasOwn(cameraSetup, kind)) return cameraSetup[kind];
  const { typeName, variants, channels, function: start } = deviceKinds[kind];
  const short = typeName.replace(/开关|执行器|触摸/g, "");
  const names = channels?.map(({ alias }, index) => (alias?.startsWith("灯光") ? `${short} ${index + 1}` : `${alias}`));
  return (variants ?? [{ name: typeName, state: {} }]).map(({ name, state }, index) => ({
    name,
    kind,
    state: { ...(isLamp && everyOtherOn(start, index)), ...state },
    ...(names && { channels: names }),
    ...setups[kind],
  }));
}

/** An air conditioner that isn't set up yet. Its indoor units are identified by one number. */
const newVrv: PlannedDevice = {
  name: "新多联机网关",
  kind: "VRVAirDevice",
  code: "31711100004",
  channels: [],
  state: { slave_status: [] },
};

const newTerminal: PlannedDevice = { name: "新七寸触控屏", kind: "lcdTouchControl" };

/** There are also devices behind the four-inch gateway, for its keys to control. */
const FOUR_INCH = Object.keys(gateways).indexOf("gatewayFourInch");
const onFourInch: Record<string, PlannedDevice[]> = {
  照明: [{ name: "花园灯", kind: "switchControl", gateway: FOUR_INCH }],
  窗帘: [{ name: "花园窗帘", kind: "opencloseCurtain", gateway: FOUR_INCH }],
};

const meters: Record<string, PlannedMeter[]> = {
  能源: [
    { name: "导轨电表", type: 0, device: "导轨电表" },
    { name: "电能表", type: 1 },
    { name: "采集电表", type: 2, device: "电表采集器" },
    { name: "花园电表", type: 1, gateway: FOUR_INCH },
  ],
};

/** Image numbers of the rooms. There are only images of ordinary rooms. */
const pictures: Record<keyof typeof deviceFamilies, number> = {
  照明: 8,
  窗帘: 2,
  空调暖通: 23,
  传感器: 20,
  安防: 33,
  能源: 26,
  红外影音: 7,
  面板: 16,
};

/** A house with one device of every kind, and one room for each family. */
export const showcaseHouse: HousePlan = {
  name: "样板间",
  location: "杭州",
  gateways: [...oneOfEach(gateways), ROUTER],
  intercoms: oneOfEach(intercoms),
  rooms: Object.entries(deviceFamilies).map(
    ([name, kinds]): PlannedRoom => ({
      name,
      picture: pictures[name as keyof typeof deviceFamilies],
      gateway: 0,
      devices: [
        ...Object.keys(kinds).flatMap((kind) => devicesOf(kind as KindName, kinds === lamps || kinds === panels)),
        ...(kinds === climate ? [newVrv] : []),
        ...(kinds === panels ? [oldLcdPanel, newTerminal] : []),
      ],
      meters: meters[name],
      later: onFourInch[name],
    }),
  ),
  zones: [
    { name: "人体", delay: 60, watches: { 传感器人体感应器: { people: true } }, alarms: ["安防报警器"] },
    { name: "水浸", watches: { 安防水浸传感器: { water_logging: true } }, alarms: ["安防报警器", "照明灯光"] },
    { name: "烟雾", isAlways: true, watches: { 安防烟雾报警器: { trig: true } }, alarms: ["安防报警器"] },
  ],
  scenes: [
    { name: "全开", picture: 11, actions: "on" },
    { name: "全关", picture: 12, actions: "off" },
    { name: "报警", picture: 3, actions: { 多功能网关: { alarm: true } } },
  ],
  common: [
    "全开",
    "全关",
    "报警",
    "照明灯光",
    "窗帘开合帘",
    "空调暖通联网温控器",
    "能源WiFi插座10A",
    "安防烟雾报警器",
    "传感器人体感应器",
    "红外影音电视",
    "红外影音客厅音乐",
  ],
  energyClasses,
  englishNames: showcaseNames,
};
