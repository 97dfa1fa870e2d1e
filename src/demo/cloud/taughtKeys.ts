import type { Fields, VdeviceRecord } from "#app/base/records";
import { VdeviceType } from "#app/base/VdeviceType";
import { Appliances, applianceKinds } from "../devices/appliances";
import type { LearnedKey } from "./learnedKeys";

interface CustomButton {
  name: string;
  /** Number of the icon. */
  img?: number;
  keyCode: number;
  /** The button of the air conditioner's old remote from which this one has learned. Two buttons have none. */
  oldButton?: [label: string, status?: Fields];
}

/** The buttons of the showcase home's custom remote. */
const airButtons: CustomButton[] = [
  { name: "开机", img: 1, keyCode: 0, oldButton: ["开"] },
  { name: "关机", img: 2, keyCode: 1, oldButton: ["关"] },
  { name: "循环", img: 3, keyCode: 2 },
  { name: "睡眠", img: 4, keyCode: 3 },
  { name: "制热 28℃", keyCode: 51, oldButton: ["制热", { acTemp: 12 }] },
  { name: "排风 26℃", keyCode: 52, oldButton: ["新风", { acTemp: 10 }] },
  { name: "制冷 23℃", keyCode: 53, oldButton: ["制冷", { acTemp: 7 }] },
  { name: "除湿 23℃", keyCode: 54, oldButton: ["除湿", { acTemp: 7 }] },
];

/** Layout of the custom remote, as the app stores it. */
export const customLayout = JSON.stringify({
  btnList: airButtons.map(({ oldButton: _, ...button }) => button),
  learnType: "AIR",
});

const newAppliances = new Appliances();
const signalOf = (appliance: string, label: string, status?: Fields) =>
  newAppliances.signalOf(appliance, label, status)!;

/** Water heaters have one key per state. */
function heaterKey(label: string, acTemp: number): LearnedKey {
  const signal = signalOf("热水器", label, { acTemp });
  return { keyCode: String(signal.key), acStatus: signal.status!, signal };
}
const [COLDEST, HOTTEST] = [30, 75];

const [SOURCE, SETTINGS] = [10, 13];

/** The keys that each type of remote in the showcase home has learned: all but two buttons or states. */
const taught: Record<string, LearnedKey[]> = {
  [VdeviceType.V_TYPE_HEATER_INFRARED]: [
    heaterKey("关", 60),
    ...Array.from({ length: HOTTEST - COLDEST - 1 }, (_, index) => heaterKey("开", COLDEST + index)),
  ],
  [VdeviceType.V_TYPE_TV_INFRARED]: applianceKinds["电视"].keys
    .filter(({ key }) => key !== SOURCE && key !== SETTINGS)
    .map(({ key, label }) => ({ keyCode: String(key), signal: signalOf("电视", label) })),
  [VdeviceType.V_TYPE_CUSTOM_INFRARED]: airButtons.flatMap(({ keyCode, oldButton }) =>
    oldButton ? [{ keyCode: String(keyCode), signal: signalOf("空调", ...oldButton) }] : [],
  ),
};

/** Returns the keys that a remote of this type has learned before the demo starts. */
export const taughtKeys = ({ type }: VdeviceRecord): LearnedKey[] => taught[String(type)] ?? [];
