import type { DeviceRecord } from "#app/base/records";
import type { Operation } from "#app/catalogue/curtainMotors";
import { textAbout } from "#app/translation/appText";
import { CommandButton } from "#app/widgets/controls/CommandButton";

interface CurtainButtonsProps {
  curtain: DeviceRecord;
  /** Which of its motors they command, when it has several. */
  motor?: string;
  /** What the curtain was last told, or has come to. */
  operation: Operation;
  /** It hangs from the ceiling, and goes up and down. */
  isRail?: boolean;
  /** Calls `done` once the command is answered or has failed. */
  onPress(operation: Operation, done: () => void): void;
}

/** Opens, stops and closes a curtain. Any of them may be tapped any time, also the lit one. */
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
          label={textAbout("curtain", name)}
          lit={own === operation}
          send={(done) => onPress(own, done)}
        />
      ))}
    </div>
  );
}
