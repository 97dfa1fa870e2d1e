import { requestZoneStates } from "#app/automation/requestZoneStates";
import { isGatewayLogin } from "#app/base/flags";
import type { DefenceRecord } from "#app/base/records";
import { showMessage } from "#app/base/showMessage";
import { toastShow } from "#app/base/toast";
import { sendTCPMessagePerformDefence } from "#app/communication/command/gatewayConnection";
import { AppData } from "#app/model/AppData";
import { markPending } from "#app/model/pendingCommands";
import { areZonesKnown } from "#app/model/zones";
import { appText } from "#app/translation/appText";
import { type ArmingPlan, type ArmingState, planAllZoneChanges, planZoneChange } from "./arming";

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

/** Sends a plan and shows the result. The zones' records change when the home reports it. */
function executePlan(
  { send, message, sensorMessages }: ArmingPlan,
  type: "1" | "2" | null,
  { ok, fail }: Outcome,
): void {
  const zones = send.flatMap(({ defenceId }) => AppData.defenceMap.get(String(defenceId)) ?? []);
  const pendingMarks = zones.map((zone) => markPending(zone));
  const finish = (outcome = "") => {
    for (const clearPending of pendingMarks) clearPending();
    // Show a single message: otherwise the result and the sensor problems would cover each other.
    if (sensorMessages.length > 0) showMessage([outcome, ...sensorMessages].filter(Boolean).join("\n\n"));
    else toastShow(outcome);
  };
  if (send.length === 0) finish(message);
  else if (isGatewayLogin()) sendTCPMessagePerformDefence(send, () => finish(), finish);
  else
    requestZoneStates(
      type,
      send,
      () => finish(appText(ok)),
      () => finish(appText(fail)),
    );
}

export const undateDefenceState = (zone: DefenceRecord, target: ArmingState): void =>
  executePlan(planZoneChange(zone, target), null, ONE[target]);

export function defenceGodKey(target: ArmingState): void {
  const { type, ...outcome } = ALL[target];
  executePlan(planAllZoneChanges([...AppData.defenceMap.values()], target, areZonesKnown()), type, outcome);
}
