import { AIR, type Appliance, SOCKET_APPLIANCES } from "../../automation/remote/appliances";
import { openBrands, openSocketHeater } from "../../automation/remote/openRemotePages";
import { useNewSocketRemote } from "../../automation/remote/useNewSocketRemote";
import type { DeviceRecord } from "../../base/records";
import { CONTROL_LEARNED, REMOTE_CATEGORY_AIR } from "../../catalogue/SocketRemoteData";
import { inPlace } from "../../navigation/inPlace";
import type { PageProps } from "../../navigation/registers";
import { appText } from "../../translation/appText";
import { SettingsPage } from "../../widgets/frames/SettingsPage";
import { ApplianceTiles } from "./ApplianceTiles";

/** Asks what the remote of a socket is to command. A water heater's is always taught. */
export function AddSocketRemotePage({ navigator, rowData }: PageProps & { rowData: DeviceRecord }) {
  const { add, views } = useNewSocketRemote(rowData, "heater");
  const choose = (appliance: Appliance) => {
    if (appliance === AIR) openBrands(inPlace(navigator), { rowData, rowType: REMOTE_CATEGORY_AIR });
    else add({ controlType: CONTROL_LEARNED, done: (remote) => openSocketHeater(navigator, remote) });
  };
  return (
    <SettingsPage title={appText("选择遥控设备类型")} navigator={navigator}>
      <ApplianceTiles appliances={SOCKET_APPLIANCES} choose={choose} />
      {views}
    </SettingsPage>
  );
}
