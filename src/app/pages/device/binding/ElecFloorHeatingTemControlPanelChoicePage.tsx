import { useState } from "react";
import type { VdeviceRecord } from "../../../base/records";
import { toastShow } from "../../../base/toast";
import { AppData } from "../../../model/AppData";
import type { PageProps } from "../../../navigation/registers";
import { appText } from "../../../translation/appText";
import { NoneInfoView } from "../../../widgets/frames/NoneInfoView";
import { TitleView } from "../../../widgets/frames/TitleView";
import { useModel } from "../../../widgets/hooks/useModel";
import { ChooserList, ROW } from "../../../widgets/lists/ChooserList";
import { CommonCell_PTP } from "../../../widgets/lists/CommonCell_PTP";
import { DeviceFilterShowView } from "../../../widgets/lists/DeviceFilterShowView";
import { sectionsByRoom } from "../../../widgets/lists/sectionsByRoom";
import type { ChannelChoice } from "./openChannelChoice";
import { channelsOn, isBoundTo } from "./slaveChannels";

/** Offers the channels of the actuators on a panel's gateway. It can switch those of one. */
export function ElecFloorHeatingTemControlPanelChoicePage({
  navigator,
  deviceData,
  configList,
  saveDeviceListAction,
}: PageProps & ChannelChoice) {
  const [picked, setPicked] = useState(configList);
  useModel("device", "vdevice", "room");
  const rooms = [...AppData.roomMap.values()];
  const offered = channelsOn(deviceData.gatewayDeviceKey);
  // A channel that is gone can't be taken back by a tap: it would bar all other actuators for ever.
  const chosen = picked.filter((bound) => offered.some((channel) => isBoundTo(bound, channel)));

  const tap = (channel: VdeviceRecord) => {
    const others = chosen.filter((bound) => !isBoundTo(bound, channel));
    if (others.length < chosen.length) return setPicked(others);
    const { masterDeviceKey: slave_deviceKey, channel: slave_channel = 0 } = channel;
    if (chosen[0] && chosen[0].slave_deviceKey !== slave_deviceKey)
      return toastShow(appText("请选择相同四路开关执行器所属通道"));
    setPicked([...chosen, { slave_deviceKey, slave_channel }]);
  };
  const finish = () => {
    if (chosen.length === 0) return toastShow(appText("请选择设备"));
    saveDeviceListAction(chosen);
    navigator.pop();
  };
  return (
    <div className="settings">
      <TitleView
        title={appText("选择设备")}
        navigator={navigator}
        isShowMenu={false}
        isShowRightBtn
        rightWord={appText("完成")}
        rightAddButtonAction={finish}
      />
      <DeviceFilterShowView roomArray={rooms} deviceArray={offered} isShowDeviceType={false}>
        {(items, isAll) => (
          <ChooserList
            sections={sectionsByRoom(rooms, items)}
            row={(channel) => (
              <CommonCell_PTP
                cHeight={ROW}
                leftImage={channel.attachInfo?.iconStateOn}
                title={channel.alias}
                isSelected={chosen.some((bound) => isBoundTo(bound, channel))}
                clickAction={() => tap(channel)}
              />
            )}
            none={
              <NoneInfoView
                imageSource="home_none_device"
                info={appText(isAll ? "没有可支持设备" : "没有匹配的设备")}
              />
            }
          />
        )}
      </DeviceFilterShowView>
    </div>
  );
}
