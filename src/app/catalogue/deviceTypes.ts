import type { AttachInfo } from "../base/attachInfo";
import { DeviceType } from "../base/DeviceType";
import { VdeviceType } from "../base/VdeviceType";
import { describe, describeVirtual } from "./describe";
import { EzvizCameraObj, leChangeCameraObj } from "./kinds/cameras";
import { vFourWayCtSwitchLampObj, vGradualDimmingLampObj, vLampObj } from "./kinds/channels";
import * as cloudRemotes from "./kinds/cloudRemotes";
import { fermaxMonitorObj, intercomDNAKEObj, intercomObj, vIndoorObj } from "./kinds/intercoms";
import { colorLampObj, dimingLampObj, gradualDimmingLampObj } from "./kinds/lamps";
import { backgaoundMusicObj, vBackgroundMusicObj } from "./kinds/music";
import * as remotes from "./kinds/remotes";
import * as switches from "./kinds/switches";
import { LOAD_KINDS } from "./loadKinds";

/** For what no other descriptor knows: listed in the device manager, with no card, offered to no editor. */
export const unKnowObj = describe({});
export const vUnKnowObj = describeVirtual({});

/** The descriptor of each type name; where a list stands, the device's state chooses from it. */
export const deviceTypeObjMap = new Map<string, AttachInfo | AttachInfo[]>([
  [DeviceType.TYPE_UNKNOWN, unKnowObj],
  [DeviceType.TYPE_SWITCH_CONTROL, LOAD_KINDS.map(() => switches.switchControlObj)],
  [DeviceType.TYPE_SWITCH_CONTROL_2WAY, switches.switch2way1AObj],
  [DeviceType.TYPE_DIMING_LAMP, dimingLampObj],
  [DeviceType.TYPE_GRADUAL_DIMMING_LAMP, gradualDimmingLampObj],
  [DeviceType.TYPE_COLOR_LAMP, colorLampObj],
  [DeviceType.TYPE_ONE_PRESS_KEY_SINGLE_FIRE_WIRE, switches.onePressKeySingleFireWireObj],
  [DeviceType.TYPE_TWO_PRESS_KEY_SINGLE_FIRE_WIRE, switches.twoPressKeySingleFireWireObj],
  [DeviceType.TYPE_THREE_PRESS_KEY_SINGLE_FIRE_WIRE, switches.threePressKeySingleFireWireObj],
  [DeviceType.TYPE_FOUR_PRESS_KEY_SINGLE_FIRE_WIRE, switches.fourPressKeySingleFireWireObj],
  [DeviceType.TYPE_ONE_TOUCH_SWITCH_LAMP_CONTROL, switches.oneTouchSwitchLampControlObj],
  [DeviceType.TYPE_TWO_TOUCH_SWITCH_LAMP_CONTROL, switches.twoTouchSwitchLampControlObj],
  [DeviceType.TYPE_THREE_TOUCH_SWITCH_LAMP_CONTROL, switches.threeTouchSwitchLampControlObj],
  [DeviceType.TYPE_ONE_TOUCH_SWITCH_SAGACITY_LAMP_CONTROL, switches.oneTouchSwitchSagacityLampControlObj],
  [DeviceType.TYPE_TWO_TOUCH_SWITCH_SAGACITY_LAMP_CONTROL, switches.twoTouchSwitchSagacityLampControlObj],
  [DeviceType.TYPE_THREE_TOUCH_SWITCH_SAGACITY_LAMP_CONTROL, switches.threeTouchSwitchSagacityLampControlObj],
  [DeviceType.TYPE_ONE_TOUCH_SWITCH_5A_CONTROL, switches.oneTouchSwitch5AControlObj],
  [DeviceType.TYPE_TWO_TOUCH_SWITCH_5A_CONTROL, switches.twoTouchSwitch5AControlObj],
  [DeviceType.TYPE_FOUR_WAY_SWITCH, switches.switch4wayObj],
  [DeviceType.TYPE_FOUR_WAY_SWITCH_CT, switches.switch4wayCtObj],
  [DeviceType.TYPE_FOUR_WAY_SWITCH_SMALL, switches.switch4waySmallObj],
  [DeviceType.TYPE_SUB1G_TRANSLATE, switches.plcSub1gObj],
  [DeviceType.TYPE_INTERCOM, intercomObj],
  [DeviceType.TYPE_INTERCOM_DNAKE, intercomDNAKEObj],
  [DeviceType.TYPE_LECHANGE, leChangeCameraObj],
  [DeviceType.TYPE_EZVIZ, EzvizCameraObj],
  [DeviceType.TYPE_BACKGROUNG_MUSIC, backgaoundMusicObj],
  [DeviceType.TYPE_INFRARED_TRANSPONDER, remotes.infraredTransponderObj],
  [DeviceType.TYPE__INFRARED_TRANSPONDER_WIFI, remotes.infraredTransponderWifiObj],
  [DeviceType.TYPE_PLC_CONVERTER, [unKnowObj, fermaxMonitorObj, switches.powerTimeControllerObj]],
]);

const TYPES_OF_CHANNEL: [AttachInfo, (keyof typeof VdeviceType)[]][] = [
  [vLampObj, ["V_TYPE_LAMP", "V_TYPE_SWITCH", "V_TYPE_SOCKET", "V_TYPE_FLOORHEATING", "V_TYPE_EXHAUSTFAN"]],
  [
    vFourWayCtSwitchLampObj,
    [
      "V_TYPE_FOUR_WAY_CT_SWITCH_LAMP",
      "V_TYPE_FOUR_WAY_CT_SWITCH",
      "V_TYPE_FOUR_WAY_CT_SOCKET",
      "V_TYPE_FOUR_WAY_CT_FLOORHEATING",
      "V_TYPE_FOUR_WAY_CT_EXHAUSTFAN",
    ],
  ],
  [vGradualDimmingLampObj, ["V_TYPE_GRADUAL_LAMP"]],
  [remotes.vAirObj, ["V_TYPE_AIR"]],
  [remotes.vTVBoxObj, ["V_TYPE_TVBOX"]],
  [remotes.vFanObj, ["V_TYPE_FAN"]],
  [remotes.vTVObj, ["V_TYPE_TV"]],
  [remotes.vInfraredCommonObj, ["V_TYPE_COMMONINFRARED"]],
  [remotes.vInfraredProjectorObj, ["V_TYPE_PROJECTOR"]],
  [cloudRemotes.vHeaterWifiObj, ["V_TYPE_HEATER_INFRARED"]],
  [cloudRemotes.vAirWifiObj, ["V_TYPE_AIR_INFRARED"]],
  [cloudRemotes.vTVWifiObj, ["V_TYPE_TV_INFRARED"]],
  [cloudRemotes.vTVBoxWifiObj, ["V_TYPE_TVBOX_INFRARED"]],
  [cloudRemotes.vFanWifiObj, ["V_TYPE_FAN_INFRARED"]],
  [cloudRemotes.vInfraredWifiCommonObj, ["V_TYPE_CUSTOM_INFRARED"]],
  [vBackgroundMusicObj, ["V_TYPE_BACKGROUND_MUSIC"]],
  [
    vIndoorObj,
    [
      "V_TYPE_INDOOR_SWITCH",
      "V_TYPE_INDOOR_SMOKE",
      "V_TYPE_INDOOR_GAS",
      "V_TYPE_INDOOR_PEOPLE",
      "V_TYPE_INDOOR_DOOR",
      "V_TYPE_INDOOR_CURTAIN",
      "V_TYPE_INDOOR_SOS",
      "V_TYPE_INDOOR_WATER",
      "V_TYPE_INDOOR_ROPE",
      "V_TYPE_INDOOR_BED",
    ],
  ],
];

/** The descriptor of each kind of virtual device, by the decimal text of its type number. */
export const vdeviceTypeObjMap: ReadonlyMap<string, AttachInfo> = new Map(
  TYPES_OF_CHANNEL.flatMap(([info, types]) => types.map((type) => [VdeviceType[type], info])),
);
