import type { DefenceRecord } from "../base/records";
import { sameId } from "../base/sameId";

/** The others watch day and night, and can't be disarmed. */
export const isNormal = ({ defaultDefence }: Pick<DefenceRecord, "defaultDefence">): boolean =>
  !sameId(defaultDefence, 0);
