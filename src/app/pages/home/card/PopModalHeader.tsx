import { windowSize } from "#app/platform/phone";
import { appText, textInContext } from "#app/translation/appText";
import { usePullToClose } from "#app/widgets/hooks/usePullToClose";

interface PopModalHeaderProps {
  height?: number;
  name?: string;
  exitCallback?(): void;
  moreCallback?(): void;
}

/** Header of a device's control sheet. */
export function PopModalHeader({
  height = windowSize().height / 12,
  name = appText("设备"),
  exitCallback = () => {},
  moreCallback = () => {},
}: PopModalHeaderProps) {
  const pull = usePullToClose(exitCallback);
  return (
    <header style={{ height }} {...pull}>
      <button type="button" onClick={exitCallback}>
        {textInContext("sheet", "取消")}
      </button>
      <b className="one">{name}</b>
      <button type="button" onClick={moreCallback}>
        {appText("更多")}
      </button>
    </header>
  );
}
