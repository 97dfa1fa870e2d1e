import { DeviceType } from "#app/base/DeviceType";
import { VdeviceType } from "#app/base/VdeviceType";
import { appText } from "#app/translation/appText";
import { getInfraredTransponderObj } from "./virtualKinds";

interface ChannelSetup {
  /** What a channel is that is added. */
  make(channel: number): { alias: string; type: number };
  /** It switches a load, and the user says which. */
  isSwitch?: boolean;
  /** So many there are, whatever the master's limit. */
  count?: number;
  /** Remotes that the cloud holds, by what sends their keys: they have ids, and are added and deleted there at once. */
  remotesOf?: "transponder" | "socket";
}

const numbered = (before: string, type: string, after = ""): ChannelSetup => ({
  make: (channel) => ({ alias: appText(before) + channel + (after && appText(after)), type: Number(type) }),
});

/** The zones of an indoor unit; the first has the type number that follows that of its switch. */
const ZONES = ["烟感", "燃气", "红外", "门磁", "窗磁", "紧急按钮", "水浸", "紧急绳索"];

const lamp: ChannelSetup = { ...numbered("灯", VdeviceType.V_TYPE_LAMP), isSwitch: true };

const SETUPS: Record<string, ChannelSetup> = {
  [DeviceType.TYPE_SWITCH_CONTROL_2WAY]: lamp,
  [DeviceType.TYPE_TWO_PRESS_KEY_SINGLE_FIRE_WIRE]: lamp,
  [DeviceType.TYPE_THREE_PRESS_KEY_SINGLE_FIRE_WIRE]: lamp,
  [DeviceType.TYPE_FOUR_PRESS_KEY_SINGLE_FIRE_WIRE]: lamp,
  [DeviceType.TYPE_TWO_TOUCH_SWITCH_5A_CONTROL]: lamp,
  [DeviceType.TYPE_FOUR_WAY_SWITCH]: lamp,
  [DeviceType.TYPE_FOUR_WAY_SWITCH_SMALL]: lamp,
  [DeviceType.TYPE_FOUR_WAY_SWITCH_CT]: {
    ...numbered("灯", VdeviceType.V_TYPE_FOUR_WAY_CT_SWITCH_LAMP),
    isSwitch: true,
  },
  [DeviceType.TYPE_GRADUAL_DIMMING_LAMP]: numbered("调光灯", VdeviceType.V_TYPE_GRADUAL_LAMP, "路"),
  [DeviceType.TYPE_FLOOR_HEATING_CENTRALIZED_CONTROL]: numbered(
    "地暖",
    VdeviceType.V_TYPE_HEATING_CENTRALIZED_CONTROLLER,
    "路",
  ),
  [DeviceType.TYPE_INFRARED_TRANSPONDER]: { make: (channel) => getInfraredTransponderObj(channel, undefined) },
  [DeviceType.TYPE__INFRARED_TRANSPONDER_WIFI]: { ...lamp, remotesOf: "transponder" },
  [DeviceType.TYPE_SOCKET_WIFI_16A]: { ...lamp, remotesOf: "socket" },
  [DeviceType.TYPE_SOCKET_BLE_16A]: { ...lamp, remotesOf: "socket" },
  /** Called like the rooms of the host. */
  [DeviceType.TYPE_BACKGROUNG_MUSIC]: {
    make: () => ({ alias: "", type: Number(VdeviceType.V_TYPE_BACKGROUND_MUSIC) }),
  },
  [DeviceType.TYPE_INTERCOM_DNAKE]: {
    make: (channel) => ({
      alias: appText(ZONES[channel - 1]!),
      type: Number(VdeviceType.V_TYPE_INDOOR_SWITCH) + channel,
    }),
    count: ZONES.length,
  },
};

export const channelMasters = Object.keys(SETUPS);

/** How channels are added to a master, by its type name. */
export const channelSetup = (deviceType = ""): ChannelSetup => SETUPS[deviceType] ?? lamp;
