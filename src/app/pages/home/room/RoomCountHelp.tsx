import { appText } from "#app/translation/appText";
import { Overlay } from "#app/widgets/dialogs/Overlay";

const HELP = "m / n = 房间内打开的设备个数 / 房间内全部设备个数\n注：m 不统计窗帘、传感器、红外转发器类的设备";

/** Explains the numbers next to the rooms. The next tap closes it. */
export function RoomCountHelp({ close }: { close(): void }) {
  return (
    <Overlay dim="none" onGround={close} onBack={close}>
      <button type="button" className="bubble" onClick={close}>
        {appText(HELP)}
      </button>
    </Overlay>
  );
}
