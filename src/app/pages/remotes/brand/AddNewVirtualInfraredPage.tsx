import { type Appliance, TRANSPONDER_APPLIANCES } from "#app/automation/remote/appliances";
import type { Fields } from "#app/base/records";
import { addInfraredVirtualDevice } from "#app/communication/requests/DeviceRequests";
import type { ReplyOf } from "#app/communication/rest/endpoint";
import type { PageProps } from "#app/navigation/screenRegistries";
import type { MasterInputs } from "#app/pages/device/vdevice/openNewVirtual";
import { appText } from "#app/translation/appText";
import { SettingsPage } from "#app/widgets/frames/SettingsPage";
import { useRequest } from "#app/widgets/hooks/useRequest";
import { ApplianceTiles } from "./ApplianceTiles";

/** Adds a remote to an IR blaster, on its first free channel. */
export function AddNewVirtualInfraredPage({
  navigator,
  selectDeviceList,
  callBack,
  maxNumber,
  roomId,
  deviceData,
}: PageProps & MasterInputs) {
  const { sendRequest, loadingOverlay } = useRequest();

  const add = ({ alias, type, controlType }: Appliance) => {
    const taken = new Set(selectDeviceList.map((row) => Number(row.channel)));
    let channel = 1;
    while (channel <= maxNumber && taken.has(channel)) channel++;
    const remote = { alias, channel, roomId, commonFlag: 1 };
    const body: Fields = { ...remote, type, masterDeviceKey: deviceData.deviceKey, controlType };
    sendRequest<ReplyOf<typeof addInfraredVirtualDevice>>({
      title: appText("正在保存"),
      send: (ok, fail) => addInfraredVirtualDevice(body, ok, fail),
      done: ({ id }) => {
        selectDeviceList.push({ ...remote, id, type: Number(type), roomId: roomId ? Number(roomId) : undefined });
        callBack(selectDeviceList);
        navigator.pop();
      },
    });
  };
  return (
    <SettingsPage title={appText("设备种类")} navigator={navigator}>
      <ApplianceTiles appliances={TRANSPONDER_APPLIANCES} choose={add} />
      {loadingOverlay}
    </SettingsPage>
  );
}
