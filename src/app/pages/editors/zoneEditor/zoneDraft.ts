import { creatObjForDevice, existsInHome, type SceneListItem } from "#app/automation/editorItem";
import { SceneDeviceLinkDecode, SceneDeviceLinkEncode } from "#app/automation/SceneFormatUtil";
import { type SensorItem, sensorItems, sensorListOf } from "#app/automation/zoneSensors";
import { isRecord, recordsIn } from "#app/base/parseJson";
import type { DefenceRecord, Fields, ZoneEntry } from "#app/base/records";
import { AppData } from "#app/model/AppData";
import { isNormalZone } from "#app/model/zones";

/** A zone in the format of its editor. */
export interface ZoneDraft {
  alias: string;
  /** 0: a 24-hour zone, which can't be disarmed. */
  defaultDefence: 0 | 1;
  /** Delay (s). */
  delayTime: number;
  sensors: SensorItem[];
  items: SceneListItem[];
  indoor: SceneListItem[];
}

const indoorItems = (alarmList: DefenceRecord["alarmList"]): SceneListItem[] =>
  recordsIn(alarmList).flatMap(({ deviceKey, function: action }) => {
    const station = AppData.intercomMap.get(deviceKey);
    return station && isRecord(action) ? [creatObjForDevice(station, action)] : [];
  });

/** Converts a zone for its editor, without deleted devices. If omitted, returns an empty draft. */
export const toZoneDraft = (zone?: DefenceRecord): ZoneDraft => ({
  alias: zone?.alias ?? "",
  // The cached home contains numbers as strings.
  defaultDefence: !zone || isNormalZone(zone) ? 1 : 0,
  delayTime: Number(zone?.delayTime) || 0,
  sensors: sensorItems(zone?.sensorList ?? []),
  items: SceneDeviceLinkDecode(zone?.alarmList),
  indoor: indoorItems(zone?.alarmList),
});

/** Returns the draft without devices that were deleted since it was opened. */
export const withoutDeletedDevices = (draft: ZoneDraft): ZoneDraft => ({
  ...draft,
  sensors: draft.sensors.filter(existsInHome),
  items: draft.items.filter(existsInHome),
  indoor: draft.indoor.filter(existsInHome),
});

const soundOf = ({ deviceKey, function: action }: SceneListItem): ZoneEntry => ({
  deviceKey,
  function: { switch_ch1: action?.["switch_ch1"] },
});

/**
 * Returns the command that ends the alarm: sirens get the opposite of their action. Others, such as lamps, stay as the
 * alarm has switched them.
 */
function releaseOf({ deviceKey, deviceModel, function: action = {} }: SceneListItem): ZoneEntry[] {
  const alarmAction = deviceModel.attachInfo?.defence.alarmJsonDefault?.();
  if (!alarmAction) return [];
  return [
    { deviceKey, function: Object.fromEntries(Object.keys(alarmAction).map((field) => [field, !action[field]])) },
  ];
}

/** Returns the request body, which always contains the complete zone. A new zone is armed immediately. */
export function zoneBody(draft: ZoneDraft, stored?: DefenceRecord): Fields {
  const { alias, defaultDefence, sensors, items, indoor } = draft;
  const delayTime = defaultDefence === 0 ? 0 : draft.delayTime;
  return {
    houseId: AppData.houseId,
    defenceType: 0,
    defaultDefence,
    defenceId: stored?.defenceId ?? 1,
    defenceCode: stored ? stored.defenceCode : Date.now(),
    alias,
    state: stored ? stored.state : "enable",
    sensorList: sensorListOf(sensors),
    alarmList: [...SceneDeviceLinkEncode(items), ...indoor.map(soundOf)],
    releaseList: [...items, ...indoor].flatMap(releaseOf),
    delayTime,
    alarmDelayTime: delayTime,
  };
}
