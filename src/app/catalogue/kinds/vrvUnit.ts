import type { SceneListItem } from "../../base/attachInfo";
import { recordsIn } from "../../base/parseJson";
import type { Fields, Id, VdeviceRecord } from "../../base/records";
import { sameId } from "../../base/sameId";
import { AppData } from "../../model/AppData";
import { stateOf } from "../../model/stateInfo";
import { appText } from "../../translation/appText";
import { onOffText } from "../actions";
import { degrees, returnStringAir, returnStringSpeedAir } from "../climateWords";
import { describeVirtual } from "../describe";
import { writeSpeech } from "../writeSpeech";
import { channelLabel } from "./channels";

/** An indoor unit's entry in its master's list. */
const entryOf = (master: Fields, channel: Id | undefined, outdoorAddr: Id | undefined): Fields | undefined =>
  recordsIn(master["slave_status"]).find(
    (entry) => sameId(entry["slave_addr"], channel) && sameId(entry["slave_outdoor_addr"], outdoorAddr),
  );

const addressOf = ({ channel, outdoorAddr }: SceneListItem): Fields => ({
  slave_addr: Number(channel),
  slave_outdoor_addr: Number(outdoorAddr),
});

/** A unit's whole entry; what the master hasn't reported is as on a new unit. */
const unitState = (unit: VdeviceRecord): Fields => ({
  ...addressOf(unit),
  slave_speed: "low",
  slave_mode: "wind",
  slave_temperature: 25,
  ...entryOf(stateOf(unit).function, unit.channel, unit.outdoorAddr),
});

/** The names of the units that cool and of those that heat on the outdoor unit of this one, itself among them. */
export function getModaJurisdiction({ masterDeviceKey, outdoorAddr }: VdeviceRecord) {
  const units = [...AppData.vDeviceMap.values()].filter(
    (unit) => unit.masterDeviceKey === masterDeviceKey && sameId(unit.outdoorAddr, outdoorAddr),
  );
  const running = (mode: string) =>
    units.flatMap((unit) => {
      const { slave_switch, slave_mode } = unitState(unit);
      return slave_switch && slave_mode === mode ? [unit.alias] : [];
    });
  return { coldTipArray: running("cold"), heatTipArray: running("heat") };
}

/** An outdoor unit either cools or heats. By a unit's mode: who bars it, and what follows the names of up to two, or of more. */
const CONFLICTS = new Map<unknown, ["coldTipArray" | "heatTipArray", few: string, many: string]>([
  ["heat", ["coldTipArray", "处于制冷状态，请切换模式后，再切换开关", "等处于制冷状态，请切换模式后，再切换开关"]],
  ["cold", ["heatTipArray", "处于制热状态，请切换模式后，再切换开关", "等处于制热状态，请切换模式后，再切换开关"]],
]);

/** Why a unit can't be switched now, neither on nor off. */
function conflictOf(unit: VdeviceRecord, mode: unknown): string | undefined {
  const conflict = CONFLICTS.get(mode);
  if (!conflict) return undefined;
  const [list, few, many] = conflict;
  const names = getModaJurisdiction(unit)[list];
  if (names.length === 0) return undefined;
  return names.slice(0, 2).join(appText("和")) + appText(names.length > 2 ? many : few);
}

/** An indoor unit, known to its master by its own address and that of its outdoor unit. */
export const vVRVObj = describeVirtual({
  group: "air",
  picture: "d_online_vrv",
  component: "VRVAirControl",
  isShowHomePage: true,
  isCountDevice: true,
  isSupportTouchControlSwitch: true,
  onOffState: (master, channel, outdoorAddr) => Boolean(entryOf(master, channel, outdoorAddr)?.["slave_switch"]),
  switchStateString(master, channel?: Id, outdoorAddr?: Id) {
    const entry = entryOf(master, channel, outdoorAddr);
    if (!entry) return onOffText(false);
    const { slave_mode, slave_speed, slave_temperature } = entry;
    return [returnStringAir(slave_mode), returnStringSpeedAir(slave_speed), degrees(slave_temperature)].join("|");
  },
  scene: {
    supportCommon: true,
    showSwitch: true,
    jsonDefault: (item) => ({ ...addressOf(item), slave_switch: true }),
    jsonAccordState: (state, current, item = {}) =>
      Object.assign(current ?? addressOf(item), { slave_switch: state === "on" }),
    actionObject: ({ slave_switch }) => channelLabel(slave_switch),
  },
  speech: {
    support: true,
    onOff(record, isOn, ok, fail) {
      const unit = record as VdeviceRecord;
      const state = unitState(unit);
      const conflict = conflictOf(unit, state["slave_mode"]);
      if (conflict) return fail(conflict);
      const command = { slave_status: [{ ...state, slave_switch: isOn }] };
      writeSpeech(() => command).onOff!(record, isOn, ok, fail);
    },
  },
  touchControl: {
    getDeviceInfo(record) {
      const { masterDeviceKey, channel, outdoorAddr } = record as VdeviceRecord;
      const selectedDevice = {
        button_deviceKey: masterDeviceKey,
        button_channel: channel,
        button_channel_2: outdoorAddr,
      };
      return { button_type: 6, selectedDevice };
    },
  },
  LCD: { screenType: () => 7 },
});
