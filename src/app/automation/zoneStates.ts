import type { ZoneState } from "#app/base/records";
import { AppData } from "#app/model/AppData";

export const isDeleted = ({ defenceId }: ZoneState): boolean => !AppData.defenceMap.has(String(defenceId));
