import type { DeviceRecord } from "#app/base/records";
import type { Operation } from "#app/catalogue/curtainMotors";
import { textInContext } from "#app/translation/appText";
import { CommandButton } from "#app/widgets/controls/CommandButton";

interface CurtainButtonsProps {
  curtain: DeviceRecord;
  /** Which motor the buttons control, if the curtain has several. */
  motor?: string;
  /** The last command, or the one that matches the reported position. */
  operation: Operation;
  /** Whether the curtain is a clothes rail: fixed to the ceiling, and moved up and down. */
  isRail?: boolean;
  /** `done` must be called when the command has succeeded or failed. */
  onPress(operation: Operation, done: () => void): void;
}

/** Buttons that open, stop and close a curtain. All can be tapped at any time, also the highlighted one. */
export function CurtainButtons({ curtain, motor = "", operation, isRail = false, onPress }: CurtainButtonsProps) {
  const names: [Operation, string][] = [
    ["on", isRail ? "上升" : "开"],
    ["stop", "暂停"],
    ["off", isRail ? "下降" : "关"],
  ];
  return (
    <div className="commands">
      {names.map(([own, name]) => (
        <CommandButton
          key={own}
          record={curtain}
          id={motor + own}
          label={textInContext("curtain", name)}
          isHighlighted={own === operation}
          send={(done) => onPress(own, done)}
        />
      ))}
    </div>
  );
}
