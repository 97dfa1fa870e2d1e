import type { DeviceRecord } from "#app/base/records";
import type { ControlViewProps } from "#app/navigation/screenRegistries";
import { appText } from "#app/translation/appText";
import { PendingSpinner } from "#app/widgets/controls/PendingSpinner";
import { StatePicture } from "#app/widgets/controls/StatePicture";
import { SwitchButton } from "#app/widgets/controls/SwitchButton";
import { useUnlocking } from "./useUnlocking";

/** Control view of a door lock. */
export function SmartLockControlPage({ data }: ControlViewProps<DeviceRecord>) {
  const { open, question } = useUnlocking(data);
  return (
    <div className="controlview">
      <div className="stage">
        <StatePicture record={data} size={80} />
      </div>
      <div className="commands">
        <SwitchButton name={appText("  开  ")} ClickCallBack={open}>
          <PendingSpinner record={data} />
        </SwitchButton>
      </div>
      {question}
    </div>
  );
}
