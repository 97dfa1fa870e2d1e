import type { ZoneState } from "#app/base/records";
import { AppData } from "#app/model/AppData";

export const isDeleted = ({ defenceId }: ZoneState): boolean => !AppData.defenceMap.has(String(defenceId));

/** Returns whether the zone has the state of this entry. False if the zone was deleted. */
export const isInRequestedState = ({ defenceId, defenceState }: ZoneState): boolean =>
  AppData.defenceMap.get(String(defenceId))?.state === defenceState;
