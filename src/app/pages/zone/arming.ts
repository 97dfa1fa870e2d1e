import type { DefenceRecord, ZoneState } from "../../base/records";
import { checkDefence } from "../../model/DataOperationTool";
import { session } from "../../model/session";
import { isNormal } from "../../model/zones";
import { appText, textAbout } from "../../translation/appText";

export type ArmingState = "enable" | "disable";

/** What a tap comes to: the zones that are sent, and what is said of the others. */
export interface Arming {
  send: ZoneState[];
  told: string[];
}

export const isArmed = (zone: DefenceRecord): boolean => !isNormal(zone) || zone.state === "enable";

/** What a tap on a zone wants. One that may be armed, or not, isn't disarmed by it. */
export const turned = (zone: DefenceRecord): ArmingState =>
  zone.state === "enable" && (!session.outdated || session.turnedHere.includes(String(zone.defenceId)))
    ? "disable"
    : "enable";

const stateOf = ({ defenceId }: DefenceRecord, defenceState: ArmingState): ZoneState => ({
  defenceId: String(defenceId),
  defenceState,
});

const offlineText = (names: string): string => names + appText("不在线，请检查电源和网络是否已连接");

export function turnZone(zone: DefenceRecord, target: ArmingState): Arming {
  if (!isNormal(zone)) return { send: [], told: [appText("24小时防区,不能撤防")] };
  const offline = checkDefence(zone.sensorList ?? []);
  if (!offline) return { send: [stateOf(zone, target)], told: [] };
  const failure = target === "enable" ? "开启失败" : "关闭失败";
  return { send: [], told: [textAbout("zone offline", failure) + offlineText(offline)] };
}

/**
 * A zone whose sensors are offline stays as it is, and is named. Unless the phone knows for certain how the zones are, all of them
 * are told: one that only seems to be armed must not be passed over.
 */
export function turnAll(zones: DefenceRecord[], target: ArmingState, isCertain: boolean): Arming {
  const due = zones.filter((zone) => isNormal(zone) && !(isCertain && zone.state === target));
  if (due.length === 0) {
    return { send: [], told: [appText(target === "enable" ? "当前已是全部布防" : "当前已是全部撤防")] };
  }
  const send: ZoneState[] = [];
  const told: string[] = [];
  for (const zone of due) {
    const offline = checkDefence(zone.sensorList ?? []);
    if (offline) told.push(`${textAbout("zone", "防区")} '${zone.alias ?? ""}' ${offlineText(offline)}`);
    else send.push(stateOf(zone, target));
  }
  if (send.length === 0) told.push(appText("所有安防的设备都不在线,请检查电源和网络是否已连接"));
  return { send, told };
}
