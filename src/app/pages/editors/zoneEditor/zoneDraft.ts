import { creatObjForDevice, existsInHome, type SceneListItem } from "#app/automation/editorItem";
import { SceneDeviceLinkDecode, SceneDeviceLinkEncode } from "#app/automation/SceneFormatUtil";
import { type SensorItem, sensorItems, sensorListOf } from "#app/automation/zoneSensors";
import { isRecord, recordsIn } from "#app/base/parseJson";
import type { DefenceRecord, Fields, ZoneEntry } from "#app/base/records";
import { AppData } from "#app/model/AppData";
import { isNormalZone } from "#app/model/zones";

/** A zone as its editor has it. */
export interface ZoneDraft {
  alias: string;
  /** 0: it watches day and night, and can't be disarmed. */
  defaultDefence: 0 | 1;
  /** Seconds. */
  delayTime: number;
  sensors: SensorItem[];
  items: SceneListItem[];
  indoor: SceneListItem[];
}

const indoorItems = (alarmList: DefenceRecord["alarmList"]): SceneListItem[] =>
  recordsIn(alarmList).flatMap(({ deviceKey, function: action }) => {
    const unit = AppData.intercomMap.get(deviceKey);
    return unit && isRecord(action) ? [creatObjForDevice(unit, action)] : [];
  });

/** Without a zone it is a new one. What the home no longer has is left out. */
export const toZoneDraft = (zone?: DefenceRecord): ZoneDraft => ({
  alias: zone?.alias ?? "",
  // The phone's copy has numbers as texts.
  defaultDefence: !zone || isNormalZone(zone) ? 1 : 0,
  delayTime: Number(zone?.delayTime) || 0,
  sensors: sensorItems(zone?.sensorList ?? []),
  items: SceneDeviceLinkDecode(zone?.alarmList),
  indoor: indoorItems(zone?.alarmList),
});

/** The draft without what has left the home since it was opened. */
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

/** What ends the alarm: whatever sounds does the opposite. Lamps and the like stay as the alarm has left them. */
function releaseOf({ deviceKey, deviceModel, function: action = {} }: SceneListItem): ZoneEntry[] {
  const sound = deviceModel.attachInfo?.defence.alarmJsonDefault?.();
  if (!sound) return [];
  return [{ deviceKey, function: Object.fromEntries(Object.keys(sound).map((field) => [field, !action[field]])) }];
}

/** What the cloud gets: always the whole zone. A new one is armed at once. */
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
