import type { DeviceRecord } from "#app/base/records";
import type { Navigator } from "#app/navigation/stack";
import { openPanelMessage } from "#app/pages/panels/lcd/openPanelMessage";
import { appText } from "#app/translation/appText";
import { CommonCell_PTP } from "#app/widgets/lists/CommonCell_PTP";

/** Row that opens the page for sending a message to a panel. */
export const MessageRow = ({ navigator, panel }: { navigator: Navigator; panel: DeviceRecord }) => (
  <div className="rows">
    <CommonCell_PTP
      title={appText("发送消息")}
      rightImage="common_click_right"
      clickAction={() => openPanelMessage(navigator, panel)}
    />
  </div>
);
