import { recordsIn } from "#app/base/parseJson";
import type { DefenceRecord, DeviceRecord, SceneRecord, ZoneEntry } from "#app/base/records";
import { isAsleep } from "#app/catalogue/cardState";
import { AppData } from "#app/model/AppData";
import { checkDefence, isZoneDeviceOffline } from "#app/model/DataOperationTool";
import { areZonesKnown } from "#app/model/zones";
import { appText, isEng, textAbout } from "#app/translation/appText";
import { zoneActionsOf } from "./steps";
import { sensorItems } from "./zoneSensors";
import { isDeleted } from "./zoneStates";

/** What a zone doesn't see. */
interface Unseen {
  /** The names of sensors that are offline, or last said so themselves. */
  away: string;
  /** Whether sensors have left the home: some, or all that it had. */
  gone?: "some" | "all";
}

/** A gateway that is there says nothing of what hangs on it. A sensor that sleeps wakes for an alarm. */
const isSilent = (sensor: DeviceRecord): boolean =>
  (isZoneDeviceOffline(sensor) || sensor.saysOffline === true) && !isAsleep(sensor);

/** Asked wherever somebody relies on a zone; nothing when it sees all that it was made to. */
export function sensorProblems({ sensorList }: DefenceRecord): Unseen | undefined {
  const entries = recordsIn(sensorList) as ZoneEntry[];
  const away = checkDefence(entries, isSilent);
  const there = entries.filter((entry) => sensorItems([entry]).length > 0);
  if (areZonesKnown() && there.length === 0) return { away, gone: "all" };
  if (areZonesKnown() && there.length < entries.length) return { away, gone: "some" };
  return away ? { away } : undefined;
}

/** The names of the sensors for which a zone can be neither armed nor disarmed; empty when it can. */
export function blockingSensorNames(zone: DefenceRecord): string {
  const offline = checkDefence(zone.sensorList ?? []);
  return offline && (sensorProblems(zone)?.away || offline);
}

export const sensorsOfflineText = (names: string): string => names + appText("不在线，请检查电源和网络是否已连接");

/** Says it of this zone, where there are others. */
export const withZoneName = ({ alias = "" }: DefenceRecord, text: string): string =>
  `${textAbout("zone", "防区")} '${alias}'${isEng() ? ":" : ""} ${text}`;

/** The same in words, each fault by itself. */
export function sensorProblemTexts(zone: DefenceRecord): string[] {
  const { away, gone } = sensorProblems(zone) ?? {};
  const faults = [
    away && sensorsOfflineText(away),
    gone === "some" && appText("有触发设备已被删除"),
    gone === "all" && textAbout("zone", "请添加触发条件"),
  ];
  return faults.flatMap((fault) => (fault ? withZoneName(zone, fault) : []));
}

/**
 * What the user has to know after a scene: the sensor faults of the zones that it arms, and whether any of its zones was
 * deleted. A zone that replaced a deleted one isn't in the scene, and stays armed or disarmed.
 */
export function sceneSensorProblemTexts(scene: SceneRecord): string[] {
  const actions = zoneActionsOf(scene);
  const faults = actions.flatMap(({ defenceId, defenceState }) => {
    const zone = defenceState === "enable" && AppData.defenceMap.get(String(defenceId));
    return zone ? sensorProblemTexts(zone) : [];
  });
  return areZonesKnown() && actions.some(isDeleted) ? [appText("有防区已被删除"), ...faults] : faults;
}
