import { isGatewayLogin } from "#app/base/flags";
import type { DefenceRecord } from "#app/base/records";
import { sameId } from "#app/base/sameId";
import { isHomeFresh } from "./homeFreshness";

/** The others watch day and night, and can't be disarmed. */
export const isNormalZone = ({ defaultDefence }: Pick<DefenceRecord, "defaultDefence">): boolean =>
  !sameId(defaultDefence, 0);

/** Whether the phone knows for certain which zones are armed. */
export const areZonesKnown = (): boolean => isHomeFresh() && !isGatewayLogin();
