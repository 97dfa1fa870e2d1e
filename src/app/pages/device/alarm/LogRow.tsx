import type { DeviceRecord } from "../../../base/records";
import type { ControlViewProps } from "../../../navigation/registers";
import { appText } from "../../../translation/appText";
import { CommonCell_PTP } from "../../../widgets/lists/CommonCell_PTP";
import { openMessageCenter } from "../../message/openMessageCenter";

type LogRowProps = Pick<ControlViewProps<DeviceRecord>, "data" | "navigator" | "cancelCallback">;

/** Leads from a sheet to the alarms of its device. */
export function LogRow({ data: { deviceKey }, navigator, cancelCallback }: LogRowProps) {
  const open = () => {
    cancelCallback();
    openMessageCenter(navigator, appText("消息中心"), { deviceKey, isHideClearBtn: true });
  };
  return <CommonCell_PTP title={appText("设备日志")} rightImage="common_click_right" clickAction={open} />;
}
