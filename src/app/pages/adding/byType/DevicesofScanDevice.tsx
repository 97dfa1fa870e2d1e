import { useState } from "react";
import { type AddMethod, addableKinds, addMethodOf, socketGateways } from "#app/catalogue/adding/addableKinds";
import type { ScanningDeviceDescriptor } from "#app/catalogue/adding/ScanningDeviceCatalogue";
import type { PageProps } from "#app/navigation/screenRegistries";
import { openAddDevice } from "#app/pages/adding/form/openAddDevice";
import {
  type DeviceKindsInputs,
  openCollectorMeterForm,
  openDeviceSearch,
  openGatewayNetwork,
  openMeterForm,
  openMusicHosts,
} from "#app/pages/adding/form/openAdding";
import { appText, textInContext } from "#app/translation/appText";
import { ListPickerModal } from "#app/widgets/dialogs/ListPickerModal";
import { PopUpBoxModal } from "#app/widgets/dialogs/PopUpBox";
import { SettingsPage } from "#app/widgets/frames/SettingsPage";
import { useModelEvents } from "#app/widgets/hooks/useModel";
import { ScanDeviceTile } from "./ScanDeviceTile";
import "./addByType.css";

/**
 * Kinds of devices that can be added without a code: a page, or with `guideMeterBlock` a part of the page that asks for
 * A/P codes.
 */
export function DevicesofScanDevice({
  navigator,
  deviceType,
  scanResult,
  guideMeterBlock,
  sn = "",
  gatewayDeviceKey = "",
  isReplace = false,
  roomId = "",
  roomName = "",
}: PageProps & DeviceKindsInputs) {
  useModelEvents("device", "intercom");
  /** The kind of Bluetooth socket that the user wants to add. Only a gateway can find it. */
  const [socket, setSocket] = useState<ScanningDeviceDescriptor>();
  const gateways = socketGateways();
  const closeDialog = () => setSocket(undefined);
  const params = { sn, gatewayDeviceKey, isReplace, roomId, roomName };

  const open: Record<AddMethod, (kind: ScanningDeviceDescriptor) => void> = {
    gateway: (kind) => openGatewayNetwork(navigator, { type: "scanDevice", gatewayType: kind.deviceType, ...params }),
    bluetooth: setSocket,
    wifi: (deviceData) => openDeviceSearch(navigator, { deviceData, scanResult }),
    meter: () => openMeterForm(navigator, params),
    railMeter: () => guideMeterBlock?.(),
    collectorMeter: () => openCollectorMeterForm(navigator, params),
    music: () => openMusicHosts(navigator, params),
  };
  const searchBy = (currentGatewayDk: string) => {
    closeDialog();
    openDeviceSearch(navigator, { currentGatewayDk, deviceData: socket!, scanResult });
  };

  const kinds = (
    <section className="kinds">
      {addableKinds(deviceType).map((section) => (
        <div key={section.heading}>
          <h2>{textInContext("heading", section.heading)}</h2>
          <div className="tiles">
            {section.kinds.map((kind) => (
              <ScanDeviceTile
                key={kind.deviceName}
                deviceName={appText(kind.deviceName)}
                deviceImg={kind.deviceImg}
                buttonAction={() => open[addMethodOf(kind)](kind)}
              />
            ))}
          </div>
        </div>
      ))}
      <ListPickerModal
        heading={appText("请选择插座所属网关")}
        titleArray={gateways.map(({ alias }) => alias ?? "")}
        show={socket !== undefined && gateways.length > 0}
        dismissModal={closeDialog}
        onClick={({ index }) => searchBy(gateways[index]!.deviceKey)}
      />
      <PopUpBoxModal
        visible={socket !== undefined && gateways.length === 0}
        tipMessage={appText("没有在线的蓝牙网关")}
        okButtonText={appText("添加网关")}
        cancleButtonAction={closeDialog}
        okButtonAction={() => {
          closeDialog();
          openAddDevice(navigator);
        }}
      />
    </section>
  );
  if (guideMeterBlock) return kinds;
  return (
    <SettingsPage title={appText("添加设备")} navigator={navigator} className="kindpage">
      {kinds}
    </SettingsPage>
  );
}
