import type { DeviceRecord } from "#app/base/records";
import type { SettingsViewProps } from "#app/navigation/screenRegistries";
import { openGatewayNetwork } from "#app/pages/adding/form/openAdding";
import { appText } from "#app/translation/appText";
import { CommonCell_PTP } from "#app/widgets/lists/CommonCell_PTP";

/** The only setting of these gateways: their network. */
const networkRow =
  (gatewayType: string) =>
  ({ deviceData: { deviceKey }, navigator }: SettingsViewProps & { deviceData: DeviceRecord }) => (
    <div className="rows">
      <CommonCell_PTP
        title={appText("修改网络配置")}
        rightImage="common_click_right"
        clickAction={() => openGatewayNetwork(navigator, { type: "settingWifi", gatewayType, deviceKey })}
      />
    </div>
  );

export const DiraruGatewayEdit = networkRow("diraruGateway");
export const MultifunctionalGatewayEdit = networkRow("multifunctionalGateway");
