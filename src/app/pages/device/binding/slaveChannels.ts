import { recordsIn } from "#app/base/parseJson";
import type { DeviceRecord, Fields, VdeviceRecord } from "#app/base/records";
import { commandTarget } from "#app/catalogue/commandTarget";
import { isFourWaySwitch, isHeatedZone } from "#app/catalogue/kindGroups";
import type { SlaveDevice } from "#app/catalogue/slaveDevices";
import { AppData } from "#app/model/AppData";
import { stateOf } from "#app/model/stateInfo";
import type { DeviceChoiceInputs } from "#app/pages/device/choice/openDeviceChoice";
import { appText } from "#app/translation/appText";

/** How a floor-heating panel is bound to channels of one master. */
export interface Binding extends Pick<DeviceChoiceInputs, "isPlain" | "texts"> {
  /** Field of the panel's configuration that contains the channels. */
  field: string;
  /** Old panels store their only channel directly in the configuration, without a list. */
  isSometimesFlat?: boolean;
  /** Route name of the page for selecting the channels. */
  page: string;
  /** Returns the channels on the gateway that can be selected. */
  offered(gatewayKey: string | undefined): VdeviceRecord[];
  /** Toast if the user taps a channel of another master. */
  otherMasterError: string;
  /** Toast if no channel is selected. If omitted, a panel can have none. */
  missing?: string;
}

/** Heating mats, which are switched by an actuator. */
export const HEATING_MAT_BINDING: Binding = {
  field: "slave_device_configlist",
  page: "ElecFloorHeatingTemControlPanelChoicePage",
  offered: (gatewayKey) =>
    [...AppData.deviceMap.values()]
      .filter((device) => device.gatewayDeviceKey === gatewayKey && isFourWaySwitch(device))
      .flatMap(({ vdeviceList = [] }) => vdeviceList)
      // The page lists channels by room, so those without a room are omitted.
      .filter(({ roomId }) => AppData.roomMap.has(String(roomId))),
  otherMasterError: appText("请选择相同四路开关执行器所属通道"),
};

const CHOOSE = appText("请选择通道");

/** Zones of a central controller. */
export const HEATING_ZONE_BINDING: Binding = {
  field: "configlist",
  isSometimesFlat: true,
  page: "HeatSelectPage",
  isPlain: true,
  texts: { title: appText("选择通道"), none: appText("暂无可选设备"), missing: CHOOSE },
  offered: (gatewayKey) =>
    [...AppData.vDeviceMap.values()].filter(
      (zone) => isHeatedZone(zone) && commandTarget(zone).gatewayKey === gatewayKey,
    ),
  otherMasterError: appText("请选择相同地暖集中控制器中的关联设备"),
  missing: CHOOSE,
};

/** Returns the channels that a panel switches. */
export function readSlaveChannels(panel: DeviceRecord, { field, isSometimesFlat }: Binding): SlaveDevice[] {
  const { configuration } = stateOf(panel);
  const listed = recordsIn(configuration[field]);
  const isFlat = isSometimesFlat && listed.length === 0 && configuration["slave_deviceKey"];
  return (isFlat ? [configuration] : listed) as SlaveDevice[];
}

/** Converts the selected channels to the field of the panel's configuration that stores them. */
export const toSlaveFields = (channels: readonly SlaveDevice[], { field }: Binding): Fields => ({
  [field]: channels.map(({ slave_deviceKey, slave_channel }) => ({
    channel: 1,
    slave_deviceKey,
    slave_channel: Number(slave_channel) || 0,
  })),
});
