import type { Navigator } from "#app/navigation/stack";
import { appText } from "#app/translation/appText";
import { CommonCell_PTP } from "#app/widgets/lists/CommonCell_PTP";
import { setUpWifi } from "./setUpWifi";

/** Row in the settings of a Wi-Fi device, to connect it to another network. */
export const WifiRow = ({ deviceKey, navigator }: { deviceKey: string; navigator: Navigator }) => (
  <div className="rows">
    <CommonCell_PTP
      title={appText("重新配网")}
      rightImage="common_click_right"
      clickAction={() => setUpWifi(deviceKey, navigator)}
    />
  </div>
);
