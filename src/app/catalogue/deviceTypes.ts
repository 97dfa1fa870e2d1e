import type { AttachInfo } from "../base/attachInfo";
import { DeviceType } from "../base/DeviceType";
import { VdeviceType } from "../base/VdeviceType";
import { CURTAIN_KINDS } from "./curtainKinds";
import { describe, describeVirtual } from "./describe";
import { vFourWayCtSwitchLampObj, vGradualDimmingLampObj, vLampObj } from "./kinds/channels";
import * as curtains from "./kinds/curtains";
import { colorLampObj, dimingLampObj, gradualDimmingLampObj } from "./kinds/lamps";
import * as switches from "./kinds/switches";
import { LOAD_KINDS } from "./loadKinds";

/** For what no other descriptor knows: listed in the device manager, with no card, offered to no editor. */
export const unKnowObj = describe({});
export const vUnKnowObj = describeVirtual({});

/** A variant for each kind of curtain: those that have one of their own, and one for all others. */
const byCurtain = (others: AttachInfo, own: Record<number, AttachInfo> = {}): AttachInfo[] =>
  CURTAIN_KINDS.map((_, index) => own[index + 1] ?? others);

/** The descriptor of each type name; where a list stands, the device's state chooses from it. */
export const deviceTypeObjMap = new Map<string, AttachInfo | AttachInfo[]>([
  [DeviceType.TYPE_UNKNOWN, unKnowObj],
  [DeviceType.TYPE_SWITCH_CONTROL, LOAD_KINDS.map(() => switches.switchControlObj)],
  [DeviceType.TYPE_SWITCH_CONTROL_2WAY, switches.switch2way1AObj],
  [DeviceType.TYPE_DIMING_LAMP, dimingLampObj],
  [DeviceType.TYPE_GRADUAL_DIMMING_LAMP, gradualDimmingLampObj],
  [DeviceType.TYPE_COLOR_LAMP, colorLampObj],
  [
    DeviceType.TYPE_SINGLE_TRACK_CURTAIN,
    byCurtain(curtains.singleTrackCurtainObj, { 3: curtains.pushWinObj, 4: curtains.hangerObj }),
  ],
  [DeviceType.TYPE_DOOYA_CURTAIN, byCurtain(curtains.specialpencloseCurtainObj, { 1: curtains.dooyaCurtainObj })],
  [
    DeviceType.TYPE_ROLLING_DOOYA_CURTAIN,
    byCurtain(curtains.specialpencloseCurtainObj, { 1: curtains.RollingDooyaCurtainObj }),
  ],
  [DeviceType.TYPE_SPECIAL_CURTAIN, byCurtain(curtains.specialpencloseCurtainObj, { 1: curtains.specialCurtainObj })],
  [DeviceType.TYPE_CURTAIN_DRYCONTACT, byCurtain(curtains.specialpencloseCurtainObj)],
  [DeviceType.TYPE_OPENCLOSE_CURTAIN, curtains.openCloseCurtainObj],
  [DeviceType.TYPE_DOUBLE_TRACK_CURTAIN, curtains.doubleCurtainObj],
  [DeviceType.TYPE_LARGE_DOOR, curtains.doorObj],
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
  [DeviceType.TYPE_PLC_CONVERTER, [unKnowObj, unKnowObj, switches.powerTimeControllerObj]],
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
];

/** The descriptor of each kind of virtual device, by the decimal text of its type number. */
export const vdeviceTypeObjMap: ReadonlyMap<string, AttachInfo> = new Map(
  TYPES_OF_CHANNEL.flatMap(([info, types]) => types.map((type) => [VdeviceType[type], info])),
);
