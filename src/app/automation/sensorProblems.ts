import { recordsIn } from "#app/base/parseJson";
import type { DefenceRecord, DeviceRecord, SceneRecord, ZoneEntry } from "#app/base/records";
import { isAsleep } from "#app/catalogue/cardState";
import { AppData } from "#app/model/AppData";
import { checkDefence, isZoneDeviceOffline } from "#app/model/DataOperationTool";
import { areZonesKnown } from "#app/model/zones";
import { appText, isEng, textInContext } from "#app/translation/appText";
import { zoneActionsOf } from "./steps";
import { sensorItems } from "./zoneSensors";
import { isDeleted } from "./zoneStates";

/** Problems with the sensors of a zone. */
interface SensorProblems {
  /** Names of the sensors that are offline, or have reported that themselves. */
  offlineNames: string;
  /** Set if sensors were deleted from the home: some of them, or all. */
  deleted?: "some" | "all";
}

/**
 * Returns whether a sensor is offline. Also checks the sensor's own last report, because `offlineState` is only that of
 * its gateway. A sleeping sensor isn't offline: it wakes up for an alarm.
 */
const isSensorOffline = (sensor: DeviceRecord): boolean =>
  (isZoneDeviceOffline(sensor) || sensor.saysOffline === true) && !isAsleep(sensor);

/**
 * Returns the problems with a zone's sensors, or `undefined` if there are none. Check this wherever a zone is shown or
 * reported as armed.
 */
export function sensorProblems({ sensorList }: DefenceRecord): SensorProblems | undefined {
  const entries = recordsIn(sensorList) as ZoneEntry[];
  const offlineNames = checkDefence(entries, isSensorOffline);
  const existing = entries.filter((entry) => sensorItems([entry]).length > 0);
  if (areZonesKnown() && existing.length === 0) return { offlineNames, deleted: "all" };
  if (areZonesKnown() && existing.length < entries.length) return { offlineNames, deleted: "some" };
  return offlineNames ? { offlineNames } : undefined;
}

/** Returns the names of the sensors that block a zone from being armed or disarmed, or "" if there are none. */
export function blockingSensorNames(zone: DefenceRecord): string {
  const offline = checkDefence(zone.sensorList ?? []);
  return offline && (sensorProblems(zone)?.offlineNames || offline);
}

export const sensorsOfflineText = (names: string): string => names + appText("不在线，请检查电源和网络是否已连接");

/** Adds the zone's name to a message that may be shown with those of other zones. */
export const withZoneName = ({ alias = "" }: DefenceRecord, text: string): string =>
  `${textInContext("zone", "防区")} '${alias}'${isEng() ? ":" : ""} ${text}`;

/** Returns a message for each problem with a zone's sensors. */
export function sensorProblemTexts(zone: DefenceRecord): string[] {
  const { offlineNames, deleted } = sensorProblems(zone) ?? {};
  const messages = [
    offlineNames && sensorsOfflineText(offlineNames),
    deleted === "some" && appText("有触发设备已被删除"),
    deleted === "all" && textInContext("zone", "请添加触发条件"),
  ];
  return messages.flatMap((message) => (message ? withZoneName(zone, message) : []));
}

/**
 * Returns the messages to show after a scene: sensor problems of the zones that it arms, and whether any of its zones
 * was deleted. A zone that replaced a deleted one isn't in the scene, so it stays armed or disarmed.
 */
export function sceneSensorProblemTexts(scene: SceneRecord): string[] {
  const actions = zoneActionsOf(scene);
  const messages = actions.flatMap(({ defenceId, defenceState }) => {
    const zone = defenceState === "enable" && AppData.defenceMap.get(String(defenceId));
    return zone ? sensorProblemTexts(zone) : [];
  });
  return areZonesKnown() && actions.some(isDeleted) ? [appText("有防区已被删除"), ...messages] : messages;
}
