import { AIR_CONDITIONER, type Appliance, SOCKET_APPLIANCES } from "#app/automation/remote/appliances";
import { openBrands, openSocketHeater } from "#app/automation/remote/openRemotePages";
import { useAddSocketRemote } from "#app/automation/remote/useAddSocketRemote";
import type { DeviceRecord } from "#app/base/records";
import { CONTROL_LEARNED, REMOTE_CATEGORY_AIR } from "#app/catalogue/SocketRemoteData";
import { replacingNavigator } from "#app/navigation/replacingNavigator";
import type { PageProps } from "#app/navigation/screenRegistries";
import { appText } from "#app/translation/appText";
import { SettingsPage } from "#app/widgets/frames/SettingsPage";
import { ApplianceTiles } from "./ApplianceTiles";

/** Selects the appliance for the remote of a socket. The remote of a water heater is always taught. */
export function AddSocketRemotePage({ navigator, rowData }: PageProps & { rowData: DeviceRecord }) {
  const { add, views } = useAddSocketRemote(rowData, "heater");
  const choose = (appliance: Appliance) => {
    if (appliance === AIR_CONDITIONER)
      openBrands(replacingNavigator(navigator), { rowData, rowType: REMOTE_CATEGORY_AIR });
    else add({ controlType: CONTROL_LEARNED, done: (remote) => openSocketHeater(navigator, remote) });
  };
  return (
    <SettingsPage title={appText("选择遥控设备类型")} navigator={navigator}>
      <ApplianceTiles appliances={SOCKET_APPLIANCES} choose={choose} />
      {views}
    </SettingsPage>
  );
}
