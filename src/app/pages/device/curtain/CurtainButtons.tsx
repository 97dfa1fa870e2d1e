import type { Operation } from "../../../catalogue/curtainMotors";
import { textAbout } from "../../../translation/appText";
import { SwitchButton } from "../../../widgets/controls/SwitchButton";

interface CurtainButtonsProps {
  /** What the curtain was last told, or has come to. */
  operation: Operation;
  /** It hangs from the ceiling, and goes up and down. */
  isRail?: boolean;
  onPress(operation: Operation): void;
}

/** Opens, stops and closes a curtain. Any of them may be tapped any time, also the lit one. */
export function CurtainButtons({ operation, isRail = false, onPress }: CurtainButtonsProps) {
  const names: [Operation, string][] = [
    ["on", isRail ? "上升" : "开"],
    ["stop", "暂停"],
    ["off", isRail ? "下降" : "关"],
  ];
  return (
    <div className="commands">
      {names.map(([own, name]) => (
        <SwitchButton
          key={own}
          name={textAbout("curtain", name)}
          status={own === operation}
          ClickCallBack={() => onPress(own)}
        />
      ))}
    </div>
  );
}
