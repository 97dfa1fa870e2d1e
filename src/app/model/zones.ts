import { isGatewayLogin } from "#app/base/flags";
import type { DefenceRecord } from "#app/base/records";
import { sameId } from "#app/base/sameId";
import { isHomeFresh } from "./homeFreshness";

/** Whether a zone can be disarmed. All others are armed day and night. */
export const isNormalZone = ({ defaultDefence }: Pick<DefenceRecord, "defaultDefence">): boolean =>
  !sameId(defaultDefence, 0);

/** Whether it is certain which zones are armed. */
export const areZonesKnown = (): boolean => isHomeFresh() && !isGatewayLogin();
