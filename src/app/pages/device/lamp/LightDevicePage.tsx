import type { CSSProperties } from "react";
import { brightnessOf, dimCommand, lampCommand, reportMarker } from "#app/catalogue/dimming";
import { _getSwitchState } from "#app/catalogue/switchState";
import { isOffline } from "#app/model/isOffline";
import { markPending } from "#app/model/pendingCommands";
import type { ControlViewProps } from "#app/navigation/screenRegistries";
import { appText } from "#app/translation/appText";
import { CommandButtons } from "#app/widgets/controls/CommandButtons";
import { PendingSpinner } from "#app/widgets/controls/PendingSpinner";
import { ProgressText } from "#app/widgets/controls/ProgressText";
import { Slider } from "#app/widgets/controls/Slider";
import { StatePicture } from "#app/widgets/controls/StatePicture";
import { sendDeviceCommand } from "#app/widgets/controls/sendDeviceCommand";
import { useDragFreeze } from "#app/widgets/hooks/useDragFreeze";
import "./lamp.css";

/** Control view of a dimmable lamp, or of one channel of a dimming controller. */
export function LightDevicePage({ data }: ControlViewProps) {
  const { record, draggedValue, drag, release, drop } = useDragFreeze<number, typeof data>(data, reportMarker(data));
  const brightness = brightnessOf(record);
  const isOn = _getSwitchState(record);
  const percent = draggedValue ?? brightness;
  const glow = isOn && !isOffline(data) ? brightness / 100 : 0;
  const dim = (choice: number) => {
    release(choice);
    const command = dimCommand(record, choice);
    if (!command) return;
    const clearPending = markPending(record, "slider");
    sendDeviceCommand(record, command, (isOk) => {
      clearPending();
      if (!isOk) drop(choice);
    });
  };
  return (
    <div className={isOn ? "controlview" : "controlview idle"}>
      <div className={glow ? "stage halo bright" : "stage halo"} style={{ "--v": glow } as CSSProperties}>
        <StatePicture record={data} size={80} />
      </div>
      <ProgressText label={appText("亮度：")} value={percent} />
      <Slider label={appText("亮度：").trim()} value={percent} onDrag={drag} onRelease={dim} onCancel={drop}>
        <PendingSpinner record={record} button="slider" />
      </Slider>
      <CommandButtons
        record={record}
        buttons={[
          { label: appText("开灯"), isHighlighted: isOn, command: lampCommand(record, true, { light: draggedValue }) },
          {
            label: appText("关灯"),
            isHighlighted: !isOn,
            command: lampCommand(record, false, { light: draggedValue }),
          },
        ]}
      />
    </div>
  );
}
