import type { ZoneState } from "#app/base/records";
import { AppData } from "#app/model/AppData";

export const isDeleted = ({ defenceId }: ZoneState): boolean => !AppData.defenceMap.has(String(defenceId));

/** Whether the zone is armed or disarmed as this entry says. False if the zone was deleted. */
export const hasState = ({ defenceId, defenceState }: ZoneState): boolean =>
  AppData.defenceMap.get(String(defenceId))?.state === defenceState;
