import type { DeviceRecord, HomeRecord } from "#app/base/records";
import { changeDevice } from "#app/model/changeDevice";
import { isOffline } from "#app/model/isOffline";
import { changeState, stateOf } from "#app/model/stateInfo";
import type { IconState } from "#app/picture/picture";
import { type CurtainKind, curtainKind } from "./curtainKinds";
import type { Operation } from "./curtainMotors";

const [CURTAIN, RAIL] = [2, 4];

/** Kinds that have icons only for cards. Their control view shows a curtain. */
const ON_CARDS = [1, 5];

/** Returns how the control view shows a curtain. A clothes rail hangs from the ceiling, and moves up and down. */
export function curtainAppearance(record: HomeRecord): { pictures: CurtainKind; isRail: boolean } {
  const kind = record.attachInfo?.curtain?.kind ?? Number(stateOf(record).function["rollingCurtain"]);
  return { pictures: curtainKind(ON_CARDS.includes(kind) ? CURTAIN : kind), isRail: kind === RAIL };
}

/** Returns the opening percent of a curtain, 0 if unknown. */
export const openingPercent = (record: HomeRecord): number =>
  record.attachInfo?.curtain?.opening?.(stateOf(record).function) ?? 0;

/** Returns the icon state of a curtain's motor by its last operation. */
export const curtainIconState = (record: HomeRecord, operation: Operation): IconState =>
  isOffline(record) ? "offline" : operation;

/** Shows a curtain at its target until it reports its opening percent. */
export function setExpectedOpening({ deviceKey }: DeviceRecord, current_percent: number): void {
  changeDevice(deviceKey, (curtain) =>
    changeState(curtain, (state) => {
      state.function["current_percent"] = current_percent;
    }),
  );
}
