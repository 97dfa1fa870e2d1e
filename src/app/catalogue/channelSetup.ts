import { DeviceType, type TypeName } from "#app/base/DeviceType";
import { VdeviceType } from "#app/base/VdeviceType";
import { appText } from "#app/translation/appText";
import { getInfraredTransponderObj } from "./virtualKinds";

interface ChannelSetup {
  /** Returns name and type of a new channel. */
  make(channel: number): { alias: string; type: number };
  /** The channel switches a load, whose kind the user selects. */
  isSwitch?: boolean;
  /** Fixed number of channels, regardless of the master's limit. */
  count?: number;
  /**
   * For remotes stored in the cloud: the kind of device that sends their codes. They have ids, and are added and deleted
   * in the cloud immediately.
   */
  remotesOf?: "transponder" | "socket";
}

const numbered = (prefix: string, type: string, suffix = ""): ChannelSetup => ({
  make: (channel) => ({ alias: appText(prefix) + channel + (suffix && appText(suffix)), type: Number(type) }),
});

/** The alarm inputs of an indoor station. The type number of the first one follows that of the station's switch. */
const ALARM_INPUTS = ["烟感", "燃气", "红外", "门磁", "窗磁", "紧急按钮", "水浸", "紧急绳索"];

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
  /** Channels have the names of the music host's rooms. */
  [DeviceType.TYPE_BACKGROUNG_MUSIC]: {
    make: () => ({ alias: "", type: Number(VdeviceType.V_TYPE_BACKGROUND_MUSIC) }),
  },
  [DeviceType.TYPE_INTERCOM_DNAKE]: {
    make: (channel) => ({
      alias: appText(ALARM_INPUTS[channel - 1]!),
      type: Number(VdeviceType.V_TYPE_INDOOR_SWITCH) + channel,
    }),
    count: ALARM_INPUTS.length,
  },
} satisfies Partial<Record<TypeName, ChannelSetup>>;

export const channelMasters = Object.keys(SETUPS);

/** Returns how to add channels to a master, by its type name. */
export const channelSetup = (deviceType = ""): ChannelSetup => SETUPS[deviceType] ?? lamp;
