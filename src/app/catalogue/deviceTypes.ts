import type { AttachInfo } from "../base/attachInfo";
import { DeviceType } from "../base/DeviceType";
import { VdeviceType } from "../base/VdeviceType";
import { describe, describeVirtual } from "./describe";
import { vFourWayCtSwitchLampObj, vGradualDimmingLampObj, vLampObj } from "./kinds/channels";
import * as gateways from "./kinds/gateways";
import { colorLampObj, dimingLampObj, gradualDimmingLampObj } from "./kinds/lamps";
import * as panels from "./kinds/panels";
import * as stemNodes from "./kinds/stemNodes";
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
  [DeviceType.TYPE_ONE_KEY_TOUCH_PANEL, panels.oneKeyTouchPannelObj],
  [DeviceType.TYPE_TWO_KEY_TOUCH_PANEL, panels.twoKeyTouchPannelObj],
  [DeviceType.TYPE_THREE_KEY_TOUCH_PANEL, panels.threeKeyTouchPannelObj],
  [DeviceType.TYPE_FOUR_KEY_TOUCH_PANEL, panels.fourKeyTouchPannelObj],
  [DeviceType.TYPE_ONE_KEY_SAGACITY_TOUCH_PANEL, panels.oneKeySagacityTouchPannelObj],
  [DeviceType.TYPE_TWO_KEY_SAGACITY_TOUCH_PANEL, panels.twoKeySagacityTouchPannelObj],
  [DeviceType.TYPE_THREE_KEY_SAGACITY_TOUCH_PANEL, panels.threeKeySagacityTouchPannelObj],
  [DeviceType.TYPE_FOUR_KEY_SAGACITY_TOUCH_PANEL, panels.fourKeySagacityTouchPannelObj],
  [DeviceType.TYPE_SIX_LIGHT_KEY_TOUCH_PANEL, panels.sixKeyLightTouchPnelObj],
  [DeviceType.TYPE_SIX_CURTAINS_KEY_TOUCH_PANEL, panels.sixKeyCurtainsTouchPnelObj],
  [DeviceType.TYPE_SIX_ROLLER_KEY_TOUCH_PANEL, panels.sixKeyRollerTouchPnelObj],
  [DeviceType.TYPE_LCD, panels.lcdObj],
  [DeviceType.TYPE_LCD_TOUCH_CONTROL, panels.lcdTouchControlObj],
  [DeviceType.TYPE_LCD_TOUCH_CONTROL_FOURINCH, panels.lcdTouchControlFourInchObj],
  [DeviceType.TYPE_PANEL_ADAPTER, panels.panelAdapterObj],
  [DeviceType.TYPE_MULTIFUNCTION_PANEL, panels.multifunctionPanelObj],
  [DeviceType.TYPE_FOUR_STEM_NODE, stemNodes.fourStemNodeObj],
  [DeviceType.TYPE_FOUR_STEM_NODE_NEW, stemNodes.fourStemNodeObj_new],
  [DeviceType.TYPE_FOUR_STEM_NODE_NEW_3, stemNodes.fourStemNodeObj_new_3],
  [DeviceType.TYPE_NEW_FOUR_STEM_NODE, stemNodes.newFourStemNodeObj],
  [DeviceType.TYPE_GATEWAY, gateways.gatewayObj],
  [DeviceType.TYPE_GATEWAY_FOURINCH, gateways.gatewayFourInchObj],
  [DeviceType.TYPE_MULTIFUNCTION_GATEWAY, gateways.multifunctionalGatewayObj],
  [DeviceType.TYPE_DIRARU_GATEWAY, gateways.diraruGatewayObj],
  [DeviceType.TYPE_SOCKET_GATEWAY, gateways.diraruGatewayObj],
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
