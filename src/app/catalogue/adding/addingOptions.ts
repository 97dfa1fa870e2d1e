import { appDeviceSn, typeCodeOf } from "#app/base/appDeviceSn";
import { convertSnToType } from "#app/base/DeviceType";
import type { DeviceRecord } from "#app/base/records";
import { AppData } from "#app/model/AppData";
import { appText } from "#app/translation/appText";
import { CURTAIN_KINDS } from "../curtainKinds";
import { LOAD_KINDS } from "../loadKinds";

type Value = string | number | null;
type Codes = keyof typeof appDeviceSn;

interface OptionChoice {
  title: string;
  value: Value;
}

/** An additional field that the cloud needs for new devices of some kinds. */
interface AddingOption {
  label: string;
  /** Placeholder if nothing is selected. */
  placeholder: string;
  choices(gatewayDeviceKey: string | undefined): OptionChoice[];
  /** Field for the selected value, and its value if nothing is selected. */
  field?: "masterAid" | "rollingCurtain" | "slaveDevice";
  none: Value;
  /** The first choice is preselected. */
  isPreset?: boolean;
  /** Shown before gateway and room, and locked if the device replaces another one. */
  isFirst?: boolean;
  error: string;
}

const isOneOf = (lists: readonly Codes[], sn: string | undefined): boolean =>
  lists.some((list) => appDeviceSn[list].has(typeCodeOf(sn)));
const devicesOf = (list: Codes): DeviceRecord[] =>
  [...AppData.deviceMap.values()].filter(({ sn }) => isOneOf([list], sn));
const byAid = ({ alias = "", aid }: DeviceRecord): OptionChoice => ({ title: alias, value: aid ?? null });

/** Returns the devices that read collector meters. */
export const meterCollectors = (): DeviceRecord[] => devicesOf("meterCollectorArray");

/**
 * Returns the choices for a list of kinds. Kinds are stored as their index plus 1. Those without a label aren't
 * available for new devices.
 */
const numbered = (kinds: readonly { label: string | undefined }[]): OptionChoice[] =>
  kinds.flatMap(({ label }, index) => (label ? [{ title: label, value: index + 1 }] : []));

const curtains = numbered(CURTAIN_KINDS);
/** The roller shutter, which some motors don't support. */
const SHUTTER = 1;
const curtain = {
  label: "窗帘类型：",
  placeholder: "选择一种设备类型",
  field: "rollingCurtain",
  none: 0,
  error: "请选择一种窗帘类型",
} as const;

const OPTIONS: [kinds: Codes[], option: AddingOption][] = [
  [
    ["collectorMeterArray"],
    {
      label: "采集器：",
      placeholder: "请选择",
      choices: () => meterCollectors().map(byAid),
      none: null,
      isFirst: true,
      error: "请选择采集器",
    },
  ],
  [
    [
      "onePressKeySingleFireWireTouchSwitchTypeCodeArray",
      "TwoPressKeySingleFireWireTouchSwitchTypeCodeArray",
      "ThreePressKeySingleFireWireTouchSwitchTypeCodeArray",
    ],
    {
      label: "Sub1G设备：",
      placeholder: "暂无Sub1G设备",
      choices: (gateway) =>
        devicesOf("sub1gTypeCodeArray")
          .filter(({ gatewayDeviceKey }) => gateway !== undefined && gatewayDeviceKey === gateway)
          .map(byAid),
      field: "masterAid",
      none: null,
      isPreset: true,
      error: "选择一个Sub1G设备",
    },
  ],
  [
    ["singleTrackCurtainTypeCodeArray", "CurtainDryContactCodeArray"],
    { ...curtain, choices: () => curtains.filter(({ value }) => value !== SHUTTER) },
  ],
  [
    ["DooyaCurtainTypeCodeArray", "SpecialCurtainTypeCodeArray", "RollingDooyaCurtainCodeArray"],
    { ...curtain, choices: () => curtains },
  ],
  [
    ["switchControlTypeCodeArray"],
    {
      label: "设备类型：",
      placeholder: "选择一种设备类型",
      choices: () => numbered(LOAD_KINDS),
      field: "rollingCurtain",
      none: 0,
      error: "请选择一种设备类型",
    },
  ],
  [
    ["smartLockArray"],
    {
      label: "设备类型：",
      placeholder: "选择设备类型",
      choices: () => [
        { title: appText("豪力士智能锁"), value: "smartLock_holis" },
        { title: appText("弗曼科斯可视话机"), value: "fermax_monitor7" },
        { title: appText("昂点电源时序控制器"), value: "sequence_power_u930s" },
      ],
      field: "slaveDevice",
      none: null,
      error: "请选择一种设备类型",
    },
  ],
];

export const addingOption = (sn: string | undefined): AddingOption | undefined =>
  OPTIONS.find(([kinds]) => isOneOf(kinds, sn))?.[1];

const BLUETOOTH: Codes[] = ["BlueToothSocket10ATypeCodeArray", "BlueToothSocket16ATypeCodeArray"];

/** Returns the transport between gateway and device. */
export const transportOf = (sn: string): "ble" | "plc" => (isOneOf(BLUETOOTH, sn) ? "ble" : "plc");

/** Returns whether the form to add the device contains its energy class. */
export const isAddedWithEnergyClass = (sn: string | undefined): boolean =>
  isOneOf(["powerMonitorTypeCodeArray", "WiFiSocket16ATypeCodeArray", "WiFiSocket10ATypeCodeArray", ...BLUETOOTH], sn);

/** Returns whether a device can replace another one. If its serial number is unknown, the cloud decides. */
export const canReplace = (sn: string, old: string): boolean => !sn || convertSnToType(sn) === convertSnToType(old);

/** Returns whether the device has a screen. It then needs some time before it can replace another one. */
export const hasScreen = (sn: string): boolean => isOneOf(["LCDTypeCodeArray"], sn);
