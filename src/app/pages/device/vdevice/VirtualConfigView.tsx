import { isCloudLogin } from "#app/base/flags";
import type { DeviceRecord } from "#app/base/records";
import { channelSetup } from "#app/catalogue/channelSetup";
import type { SettingsViewProps } from "#app/navigation/screenRegistries";
import { WifiRow } from "#app/pages/adding/form/WifiRow";
import { openSocketRemote } from "#app/pages/device/socket/openSocketRemote";
import { openNewVirtual } from "./openNewVirtual";
import { useVirtualRows } from "./useVirtualRows";
import type { VirtualRowSource } from "./VirtualConfigRow";
import { VirtualDeviceList } from "./VirtualDeviceList";
import { CHANNEL_STORAGE, REMOTE_STORAGE, SOCKET_REMOTE_STORAGE } from "./virtualDeviceStorage";

/** The master's record, or the fields that another settings view passes if it contains this one. */
interface VirtualConfigMaster
  extends Pick<DeviceRecord, "deviceKey" | "deviceType" | "roomId">,
    Partial<Pick<DeviceRecord, "attachInfo">> {
  maxVirtualNumber?: number;
  vdeviceList?: VirtualRowSource[];
}

interface VirtualConfigViewProps extends Omit<SettingsViewProps, "deviceData" | "controlRightBtnHidden"> {
  deviceData: VirtualConfigMaster;
}

const KEEPING = { transponder: REMOTE_STORAGE, socket: SOCKET_REMOTE_STORAGE };

/**
 * Settings for the virtual devices of a master. Changes are saved together, but remotes that are stored in the cloud
 * are deleted immediately.
 */
export function VirtualConfigView({ navigator, deviceData, onFocusAction, functionCallBack }: VirtualConfigViewProps) {
  const { deviceKey, deviceType, roomId, vdeviceList = [], attachInfo } = deviceData;
  const maxNumber = attachInfo?.maxVirtualNumber ?? deviceData.maxVirtualNumber ?? 0;
  const { remotesOf } = channelSetup(deviceType);
  const keeping = remotesOf ? KEEPING[remotesOf] : CHANNEL_STORAGE;
  const list = useVirtualRows(deviceKey, keeping, vdeviceList, functionCallBack);
  const { rows, changed } = list;

  const canAdd = isCloudLogin() && rows !== undefined && rows.length < maxNumber;
  const add = () => {
    if (remotesOf === "socket") return openSocketRemote(navigator, deviceData);
    const inputs = { selectDeviceList: rows!, callBack: changed, maxNumber, roomId, deviceType, deviceData };
    openNewVirtual(navigator, remotesOf !== undefined, inputs);
  };
  return (
    <div className="channels">
      {remotesOf === "transponder" && <WifiRow deviceKey={deviceKey} navigator={navigator} />}
      <VirtualDeviceList
        deviceKey={deviceKey}
        keeping={keeping}
        list={list}
        add={canAdd ? add : undefined}
        navigator={navigator}
        onFocusAction={onFocusAction}
      />
    </div>
  );
}
