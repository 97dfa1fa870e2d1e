import type { DeviceRecord } from "#app/base/records";
import type { ControlViewProps } from "#app/navigation/screenRegistries";
import { openMessageCenter } from "#app/pages/home/message/openMessageCenter";
import { appText } from "#app/translation/appText";
import { CommonCell_PTP } from "#app/widgets/lists/CommonCell_PTP";

type LogRowProps = Pick<ControlViewProps<DeviceRecord>, "data" | "navigator" | "cancelCallback">;

/** Row that opens the message center with the alarms of this device. */
export function AlarmLogRow({ data: { deviceKey }, navigator, cancelCallback }: LogRowProps) {
  const open = () => {
    cancelCallback();
    openMessageCenter(navigator, appText("消息中心"), { deviceKey, isHideClearBtn: true });
  };
  return <CommonCell_PTP title={appText("设备日志")} rightImage="common_click_right" clickAction={open} />;
}
