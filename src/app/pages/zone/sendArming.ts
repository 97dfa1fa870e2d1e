import { turnZones } from "../../automation/turnZones";
import { isGatewayLogin } from "../../base/flags";
import type { DefenceRecord } from "../../base/records";
import { sendTCPMessagePerformDefence } from "../../communication/command/lanLink";
import { AppData } from "../../model/AppData";
import { sendOff } from "../../model/onItsWay";
import { areZonesKnown } from "../../model/zones";
import { appText } from "../../translation/appText";
import { type Arming, type ArmingState, turnAll, turnZone } from "./arming";
import { tellInTurn } from "./tellInTurn";

interface Outcome {
  ok: string;
  fail: string;
}

const ONE: Record<ArmingState, Outcome> = {
  enable: { ok: "开启成功", fail: "开启失败" },
  disable: { ok: "关闭成功", fail: "关闭失败" },
};
const ALL: Record<ArmingState, Outcome & { type: "1" | "2" }> = {
  enable: { type: "1", ok: "一键布防成功", fail: "一键布防失败" },
  disable: { type: "2", ok: "一键撤防成功", fail: "一键撤防失败" },
};

/** The zones themselves turn when the home says that they have. */
function carryOut({ send, told }: Arming, type: "1" | "2" | null, { ok, fail }: Outcome): void {
  const last = send.length > 0 ? undefined : told.at(-1);
  for (const text of told) tellInTurn(text, text !== last);
  if (send.length === 0) return;
  const zones = send.flatMap(({ defenceId }) => AppData.defenceMap.get(String(defenceId)) ?? []);
  const arrivals = zones.map((zone) => sendOff(zone));
  const end = (text?: string) => {
    for (const arrive of arrivals) arrive();
    if (text) tellInTurn(appText(text));
  };
  if (isGatewayLogin()) {
    sendTCPMessagePerformDefence(
      send,
      () => end(),
      () => end(),
    );
  } else {
    turnZones(
      type,
      send,
      () => end(ok),
      () => end(fail),
    );
  }
}

export const undateDefenceState = (zone: DefenceRecord, target: ArmingState): void =>
  carryOut(turnZone(zone, target), null, ONE[target]);

export function defenceGodKey(target: ArmingState): void {
  carryOut(turnAll([...AppData.defenceMap.values()], target, areZonesKnown()), ALL[target].type, ALL[target]);
}
