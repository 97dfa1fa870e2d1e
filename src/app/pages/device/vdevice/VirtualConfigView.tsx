import { isCloudLogin } from "../../../base/flags";
import type { DeviceRecord } from "../../../base/records";
import { channelSetup } from "../../../catalogue/channelSetup";
import type { SettingsViewProps } from "../../../navigation/registers";
import { WifiRow } from "../../scan/WifiRow";
import { CHANNELS, REMOTES } from "./keeping";
import { openNewVirtual } from "./openNewVirtual";
import { useVirtualRows } from "./useVirtualRows";
import type { Delivered } from "./VirtualConfigRow";
import { VirtualList } from "./VirtualList";

/** The master's record, or what a settings view that shows this one among its own tells of it. */
export interface VirtualConfigMaster
  extends Pick<DeviceRecord, "deviceKey" | "deviceType" | "roomId">,
    Partial<Pick<DeviceRecord, "attachInfo">> {
  maxVirtualNumber?: number;
  vdeviceList?: Delivered[];
}

interface VirtualConfigViewProps extends Omit<SettingsViewProps, "deviceData" | "controlRightBtnHidden"> {
  deviceData: VirtualConfigMaster;
}

/** The virtual devices of a master. They are edited here and saved together; remotes that the cloud holds are deleted at once. */
export function VirtualConfigView({ navigator, deviceData, onFocusAction, functionCallBack }: VirtualConfigViewProps) {
  const { deviceKey, deviceType, roomId, vdeviceList = [], attachInfo } = deviceData;
  const maxNumber = attachInfo?.maxVirtualNumber ?? deviceData.maxVirtualNumber ?? 0;
  const { isHeldByCloud = false } = channelSetup(deviceType);
  const keeping = isHeldByCloud ? REMOTES : CHANNELS;
  const list = useVirtualRows(deviceKey, keeping, vdeviceList, functionCallBack);
  const { rows, changed } = list;

  const canAdd = isCloudLogin() && rows !== undefined && rows.length < maxNumber;
  const add = () => {
    const inputs = { selectDeviceList: rows!, callBack: changed, maxNumber, roomId, deviceType, deviceData };
    openNewVirtual(navigator, isHeldByCloud, inputs);
  };
  return (
    <div className="channels">
      {isHeldByCloud && <WifiRow deviceKey={deviceKey} navigator={navigator} />}
      <VirtualList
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
