import {
  blockingSensorNames,
  sensorProblems,
  sensorProblemTexts,
  sensorsOfflineText,
  withZoneName,
} from "#app/automation/sensorProblems";
import { isZoneStateConfirmed } from "#app/automation/zoneCommandQueue";
import { isGatewayLogin } from "#app/base/flags";
import type { DefenceRecord, ZoneState } from "#app/base/records";
import { session } from "#app/model/session";
import { isNormalZone } from "#app/model/zones";
import { appText, textInContext } from "#app/translation/appText";

export type ArmingState = "enable" | "disable";

/** The result of a tap: what to send, and what to show. */
export interface ArmingPlan {
  /** The requested states, by zone. */
  send: ZoneState[];
  /** Message if there is nothing to send. */
  message?: string;
  /**
   * Messages about sensor problems. They are shown in a dialog, because the user must read them and they may be long.
   */
  sensorMessages: string[];
}

export const isArmed = (zone: DefenceRecord): boolean => !isNormalZone(zone) || zone.state === "enable";

/**
 * Returns the state that a tap on a zone requests. The stored state may be stale during an outage and after a gateway
 * login: then a tap disarms only zones in `knownZones`, and arms all others.
 */
export function nextZoneState(zone: DefenceRecord): ArmingState {
  const mayBeOld = session.outdated || isGatewayLogin();
  const isKnown = !mayBeOld || session.knownZones.includes(String(zone.defenceId));
  return zone.state === "enable" && isKnown ? "disable" : "enable";
}

const stateOf = ({ defenceId }: DefenceRecord, defenceState: ArmingState): ZoneState => ({
  defenceId: String(defenceId),
  defenceState,
});

/** Returns whether all sensors of a zone were deleted. If armed, it would only seem to protect the home. */
const hasNoSensors = (zone: DefenceRecord): boolean => sensorProblems(zone)?.deleted === "all";

export function planZoneChange(zone: DefenceRecord, target: ArmingState): ArmingPlan {
  if (!isNormalZone(zone))
    return { send: [], message: appText("24小时防区,不能撤防"), sensorMessages: sensorProblemTexts(zone) };
  const isArming = target === "enable";
  const blockedBy = blockingSensorNames(zone);
  if (blockedBy) {
    const failure = textInContext("zone offline", isArming ? "开启失败" : "关闭失败");
    return { send: [], sensorMessages: [failure + sensorsOfflineText(blockedBy)] };
  }
  if (isArming && hasNoSensors(zone)) return { send: [], message: appText("请添加触发条件"), sensorMessages: [] };
  return { send: [stateOf(zone, target)], sensorMessages: isArming ? sensorProblemTexts(zone) : [] };
}

/**
 * Plans how to arm or disarm all zones. Those that offline sensors block, or whose sensors were all deleted, stay as
 * they are, which a message explains; other sensor problems don't prevent arming. Unless `isCertain`, the request
 * contains all zones: one that only seems to be armed must not be skipped.
 */
export function planAllZoneChanges(zones: DefenceRecord[], target: ArmingState, isCertain: boolean): ArmingPlan {
  const isArming = target === "enable";
  const isDone = (zone: DefenceRecord) => isCertain && zone.state === target && isZoneStateConfirmed(zone, target);
  const toChange = zones.filter((zone) => isNormalZone(zone) && !isDone(zone));
  const blockedBy = new Map(toChange.map((zone) => [zone, blockingSensorNames(zone)]));
  const send = toChange.filter((zone) => !(blockedBy.get(zone) || (isArming && hasNoSensors(zone))));
  const failure = appText(isArming ? "开启失败" : "关闭失败");
  const sensorMessages = zones.flatMap((zone) => {
    const names = blockedBy.get(zone);
    const problems = names ? [withZoneName(zone, sensorsOfflineText(names))] : isArming ? sensorProblemTexts(zone) : [];
    return toChange.includes(zone) && !send.includes(zone) ? [...problems, failure].join("\n") : problems;
  });
  const arming = { send: send.map((zone) => stateOf(zone, target)), sensorMessages };
  if (toChange.length === 0) {
    return { ...arming, message: appText(isArming ? "当前已是全部布防" : "当前已是全部撤防") };
  }
  if (toChange.every((zone) => blockedBy.get(zone))) {
    return { ...arming, message: appText("所有安防的设备都不在线,请检查电源和网络是否已连接") };
  }
  return arming;
}
