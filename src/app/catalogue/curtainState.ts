import type { DeviceRecord, HomeRecord } from "#app/base/records";
import { changeDevice } from "#app/model/changeDevice";
import { isOffline } from "#app/model/isOffline";
import { changeState, stateOf } from "#app/model/stateInfo";
import type { IconState } from "#app/picture/picture";
import { type CurtainKind, curtainKind } from "./curtainKinds";
import type { Operation } from "./curtainMotors";

const [CURTAIN, RAIL] = [2, 4];

/** Kinds with pictures for cards only; their control view shows a curtain. */
const ON_CARDS = [1, 5];

/** What a curtain's motor moves, as its control view shows it. A rail hangs from the ceiling, and goes up and down. */
export function curtainAppearance(record: HomeRecord): { pictures: CurtainKind; isRail: boolean } {
  const kind = record.attachInfo?.curtain?.kind ?? Number(stateOf(record).function["rollingCurtain"]);
  return { pictures: curtainKind(ON_CARDS.includes(kind) ? CURTAIN : kind), isRail: kind === RAIL };
}

/** How far open a curtain is, in percent; one that doesn't know counts as closed. */
export const openingPercent = (record: HomeRecord): number =>
  record.attachInfo?.curtain?.opening?.(stateOf(record).function) ?? 0;

/** How the picture of one of its motors looks, by what that was last told. */
export const motorLook = (record: HomeRecord, operation: Operation): IconState =>
  isOffline(record) ? "offline" : operation;

/** Shows a curtain where it is going to be, until it reports how far it is. */
export function setExpectedOpening({ deviceKey }: DeviceRecord, current_percent: number): void {
  changeDevice(deviceKey, (curtain) =>
    changeState(curtain, (state) => {
      state.function["current_percent"] = current_percent;
    }),
  );
}
