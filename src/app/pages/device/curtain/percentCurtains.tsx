import type { DeviceRecord } from "#app/base/records";
import { DOUBLE_CURTAIN } from "#app/catalogue/curtainKinds";
import { type Operation, oneMotor, openingCommand, operationAt, operationCommand } from "#app/catalogue/curtainMotors";
import { curtainIconState, openingPercent, setExpectedOpening } from "#app/catalogue/curtainState";
import { markPending } from "#app/model/pendingCommands";
import type { ControlViewProps } from "#app/navigation/screenRegistries";
import { appText } from "#app/translation/appText";
import { PendingSpinner } from "#app/widgets/controls/PendingSpinner";
import { ProgressText } from "#app/widgets/controls/ProgressText";
import { Slider } from "#app/widgets/controls/Slider";
import { StatePicture } from "#app/widgets/controls/StatePicture";
import { useDragFreeze } from "#app/widgets/hooks/useDragFreeze";
import { CurtainButtons } from "./CurtainButtons";
import { moveCurtain } from "./moveCurtain";
import "./curtain.css";

/** Differences between the curtains that support an opening percent. */
interface PercentCurtainOptions {
  /** Shows a draggable blind instead of an icon. */
  hasBlind?: boolean;
  /** The dragged value replaces reports until the reply, not only until the release. */
  waitsForReply?: boolean;
  /** A successful command is shown immediately, before the motor reaches its target. */
  showsTarget?: boolean;
}

interface PercentCurtainProps extends ControlViewProps<DeviceRecord> {
  options: PercentCurtainOptions;
}

/** Control view of a curtain that supports an opening percent. */
function PercentCurtain({ data, moreCallback, options }: PercentCurtainProps) {
  const { record, draggedValue, drag, release, drop } = useDragFreeze<number, DeviceRecord>(data, openingPercent(data));
  const operation = operationAt(openingPercent(record));
  const percent = draggedValue ?? openingPercent(record);

  const moveTo = (opening: number, done: (isOk: boolean) => void) => {
    const moved = (isOk: boolean) => {
      if (isOk && options.showsTarget) setExpectedOpening(data, opening);
      done(isOk);
    };
    moveCurtain(data, openingCommand(opening), moreCallback, moved);
  };
  const slide = (choice: number) => {
    if (!options.waitsForReply) release(choice);
    const clearPending = markPending(data, "slider");
    const moved = (isOk: boolean) => {
      clearPending();
      if (!isOk) drop(choice);
      else if (options.waitsForReply) release(choice);
    };
    moveTo(choice, moved);
  };
  const press = (chosen: Operation, done: () => void) => {
    // The curtain may never reach the dragged value.
    drop(percent);
    if (chosen === "stop") moveCurtain(data, operationCommand(oneMotor, chosen), moreCallback, done);
    else moveTo(chosen === "on" ? 100 : 0, done);
  };

  const slider = { label: appText("开度：").trim(), value: percent, onDrag: drag, onRelease: slide, onCancel: drop };
  return (
    <div className="controlview curtain">
      <div className="stage">
        {options.hasBlind ? (
          <Slider {...slider} upright />
        ) : (
          <StatePicture
            record={data}
            name={DOUBLE_CURTAIN[operation]}
            look={curtainIconState(data, operation)}
            size={80}
          />
        )}
      </div>
      <ProgressText label={appText("开度：")} value={percent} />
      <Slider {...slider} round={Math.floor}>
        <PendingSpinner record={data} button="slider" />
      </Slider>
      <CurtainButtons curtain={data} operation={operation} onPress={press} />
    </div>
  );
}

const percentCurtain = (options: PercentCurtainOptions) => (props: ControlViewProps<DeviceRecord>) => (
  <PercentCurtain {...props} options={options} />
);

export const OpenCloseCurtain = percentCurtain({ waitsForReply: true, showsTarget: true });
export const DooyaCurtain = percentCurtain({ hasBlind: true });
export const RollingDooyaCurtain = percentCurtain({ hasBlind: true, waitsForReply: true });
