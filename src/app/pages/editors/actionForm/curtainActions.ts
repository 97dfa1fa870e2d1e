import type { Fields, HomeRecord } from "#app/base/records";
import { type Operation, oneMotor, openingCommand, openingOf, operationCommand } from "#app/catalogue/curtainMotors";
import { controlTypes } from "#app/catalogue/panels/controlTypes";
import { appText } from "#app/translation/appText";
import { clampInteger } from "./clampInteger";

interface OpeningChoice {
  /** Integer (%). */
  opening: number;
  /** Whether to open to this percentage, or to stop. `undefined` until the user selects one. */
  order?: "go" | "stop";
}

const ENDS = [100, 0];
const HALF = 50;

/** The action of a curtain with an opening percentage. Its rows: open, close, stop. */
export const openingAction = {
  rows: ["开(开度100)", "关  (开度0)", "暂停"],
  open(action: Fields = {}): OpeningChoice {
    const operation = action[oneMotor.field];
    if (operation === "stop") return { opening: HALF, order: "stop" };
    // The stored action may contain an operation instead: some curtains support only these, and the user can change a
    // curtain's kind.
    const opening = { on: 100, off: 0 }[String(operation)] ?? openingOf(action["curtain_percent"]);
    return opening === undefined ? { opening: HALF } : { opening: clampInteger(0, 100, opening), order: "go" };
  },
  rowOf: ({ opening, order }: OpeningChoice): number => (order === "stop" ? 2 : order ? ENDS.indexOf(opening) : -1),
  choose: ({ opening }: OpeningChoice, row: number): OpeningChoice =>
    row === 2 ? { opening, order: "stop" } : { opening: ENDS[row]!, order: "go" },
  go: (opening: number): OpeningChoice => ({ opening, order: "go" }),
  result({ opening, order }: OpeningChoice) {
    if (!order) return appText("请选择一个状态");
    return {
      type: controlTypes.dooyaCurtain,
      ...(order === "stop" ? operationCommand(oneMotor, "stop") : openingCommand(opening)),
    };
  },
};

const OPERATIONS: Operation[] = ["on", "off", "stop"];
const motorsOf = ({ attachInfo }: HomeRecord) => attachInfo?.curtain?.motors ?? [];

/**
 * The action of a curtain with several tracks, each with its own rows. The selection is the action itself, or
 * `undefined`.
 */
export const tracksAction = {
  tracks: [
    ["1路开", "1路关", "1路暂停"],
    ["2路开", "2路关", "2路暂停"],
  ],
  open: (action: Fields | undefined) => action,
  rowOf: (action: Fields | undefined, device: HomeRecord, track: number): number =>
    OPERATIONS.indexOf(action?.[motorsOf(device)[track]!.field]),
  choose(action: Fields | undefined, device: HomeRecord, track: number, row: number): Fields {
    const motors = motorsOf(device);
    return {
      ...(action ?? Object.assign({}, ...motors.map((motor) => operationCommand(motor, "on")))),
      ...operationCommand(motors[track]!, OPERATIONS[row]!),
      type: controlTypes.curtain,
      message: tracksAction.tracks[track]![row],
    };
  },
  result: (action: Fields | undefined) => action ?? appText("请选择正确的状态"),
};
