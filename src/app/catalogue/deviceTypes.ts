import type { AttachInfo } from "#app/base/attachInfo";
import { DeviceType } from "#app/base/DeviceType";
import { VdeviceType } from "#app/base/VdeviceType";
import { CURTAIN_KINDS } from "./curtainKinds";
import { describe, describeVirtual } from "./describe";
import * as alarms from "./kinds/alarms";
import { EzvizCameraObj, leChangeCameraObj } from "./kinds/cameras";
import { vFourWayCtSwitchLampObj, vGradualDimmingLampObj, vLampObj } from "./kinds/channels";
import * as cloudRemotes from "./kinds/cloudRemotes";
import * as curtains from "./kinds/curtains";
import * as energy from "./kinds/energy";
import * as environment from "./kinds/environment";
import * as floorHeating from "./kinds/floorHeating";
import * as freshAir from "./kinds/freshAir";
import * as gateways from "./kinds/gateways";
import { fermaxMonitorObj, intercomDNAKEObj, intercomObj, vIndoorObj } from "./kinds/intercoms";
import { colorLampObj, dimingLampObj, gradualDimmingLampObj } from "./kinds/lamps";
import { smartLockObj } from "./kinds/locks";
import { backgaoundMusicObj, vBackgroundMusicObj } from "./kinds/music";
import * as panels from "./kinds/panels";
import * as presence from "./kinds/presence";
import * as remotes from "./kinds/remotes";
import * as sockets from "./kinds/sockets";
import * as stemNodes from "./kinds/stemNodes";
import * as switches from "./kinds/switches";
import * as thermostats from "./kinds/thermostats";
import { commonVRVObj, vVRVObj } from "./kinds/vrv";
import * as vrvUnit from "./kinds/vrvUnit";
import { LOAD_KINDS } from "./loadKinds";

/** For unknown devices: shown in the device manager, but without a card and not offered in editors. */
export const unKnowObj = describe({});
export const vUnKnowObj = describeVirtual({});

/** Returns a descriptor for each kind of curtain: its own if there is one, otherwise the one for all others. */
const byCurtain = (standard: AttachInfo, overrides: Record<number, AttachInfo> = {}): AttachInfo[] =>
  CURTAIN_KINDS.map((_, index) => overrides[index + 1] ?? standard);

/** The descriptors by type name. If it is a list, the device's state selects the variant. */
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
  [DeviceType.TYPE_POWER_MONITOR, energy.powerMonitorObj],
  [DeviceType.TYPE_GUIDEWAY_AMMETER, energy.guidewayAmmeterObj],
  [DeviceType.TYPE_ELEC_METER, energy.elecmeterObj],
  [DeviceType.TYPE_COLLECTORMETER, energy.collectorMeterObj],
  [DeviceType.TYPE_METER_COLLECTOR, energy.meterCollector],
  [DeviceType.TYPE_SOCKET_WIFI_10A, sockets.wifi10ASocketObj],
  [DeviceType.TYPE_SOCKET_WIFI_16A, sockets.wifi16ASocketObj],
  [DeviceType.TYPE_SOCKET_BLE_10A, sockets.ble10ASocketObj],
  [DeviceType.TYPE_SOCKET_BLE_16A, sockets.ble16ASocketObj],
  [DeviceType.TYPE_NETWORKING_THERMOSTAT, thermostats.networkingThermostatObj],
  [DeviceType.TYPE_NETWORKING_THERMOSTAT_NEW, thermostats.networkingThermostatNewObj],
  [DeviceType.TYPE_NETWORKING_THERMOSTAT_B, thermostats.networkingThermostatBObj],
  [DeviceType.TYPE_NETWORKING_THERMOSTAT_ANTISWEAT_A, thermostats.networkingThermostatAntiSweat_A_Obj],
  [DeviceType.TYPE_NETWORKING_THERMOSTAT_ANTISWEAT_C, thermostats.networkingThermostatAntiSweat_C_Obj],
  [DeviceType.TYPE_FAN_COIL, thermostats.fanCoilObj],
  [DeviceType.TYPE_NATHER_NEW_WIND_CONTROLLER, freshAir.natherNewWindControllerObj],
  [DeviceType.TYPE_NATHER_NEW_WIND_CONTROLLER_L2E, freshAir.natherNewWindControllerL2EObj],
  [DeviceType.TYPE_SINOCLEAN_NEWWIND_CONTROLLER, freshAir.sinoclanNewWindControllerObj],
  [DeviceType.TYPE_ELEC_FLOOR_HEATING_TEMP_CONTROL_PANEL, floorHeating.elecfloorHeatingTemControlPanelObj],
  [DeviceType.TYPE_FLOOR_HEATING_CENTRALIZED_CONTROL, floorHeating.heatingCentralizedControllerObj],
  [DeviceType.TYPE_FLOOR_HEATING_TEMP_CONTROL_PANEL, floorHeating.floorHeatingTemControlPanelObj],
  [DeviceType.TYPE_VRV_AIR_DEVICE, vVRVObj],
  [DeviceType.TYPE_COMMON_VRV_CONDITION_CONTROLLER, commonVRVObj],
  [DeviceType.TYPE_SMOKE, alarms.smokeAlarmObj],
  [DeviceType.TYPE_GAS, alarms.gasAlarmObj],
  [DeviceType.TYPE_WATER, alarms.waterAlarmObj],
  [DeviceType.TYPE_SOS_WIFI_BUTTON, alarms.sosAlarmObj],
  [DeviceType.TYPE_ALARM, alarms.alarmObj],
  [DeviceType.TYPE_MAGNETIC_DOOR, alarms.magneticDoorObj],
  [DeviceType.TYPE_BODYINFRARED, presence.BodyInfraredObj],
  [DeviceType.TYPE_BODYINFRAREDALARM, presence.BodyInfraredAlarmObj],
  [DeviceType.TYPE_BODYINFRARED_MICRO, presence.BodyInfraredMicroObj],
  [DeviceType.TYPE_BODYINFRARED_SENSOR, presence.BodyInfraredSensorObj],
  [DeviceType.TYPE_BODYINFRARED_MEXUDOR, presence.BodyInfraredMEXUDORObj],
  [DeviceType.TYPE_BODYINFRARED_IM, presence.BodyInfraredIMObj],
  [DeviceType.TYPE_BODYINFRARED_MICRO_IM, presence.BodyInfraredMicroIMObj],
  [DeviceType.TYPE_HUMAN_DETECTOR, presence.HumanDetectorObj],
  [DeviceType.TYPE_TEMPERATURE_HUMIDITY_SENSOR, environment.TemperatureHumiditySensorObj],
  [DeviceType.TYPE_TEMPERATURE_HUMIDITY_LIGHT_SENSOR, environment.TemperatureHumidityLightSensorObj],
  [DeviceType.TYPE_DUAL_MODE_REPEATER, environment.DualModeRepeaterObject],
  [DeviceType.TYPE_INTERCOM, intercomObj],
  [DeviceType.TYPE_INTERCOM_DNAKE, intercomDNAKEObj],
  [DeviceType.TYPE_LECHANGE, leChangeCameraObj],
  [DeviceType.TYPE_EZVIZ, EzvizCameraObj],
  [DeviceType.TYPE_BACKGROUNG_MUSIC, backgaoundMusicObj],
  [DeviceType.TYPE_INFRARED_TRANSPONDER, remotes.infraredTransponderObj],
  [DeviceType.TYPE__INFRARED_TRANSPONDER_WIFI, remotes.infraredTransponderWifiObj],
  [DeviceType.TYPE_PLC_CONVERTER, [smartLockObj, fermaxMonitorObj, switches.powerTimeControllerObj]],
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
  [vrvUnit.vVRVObj, ["V_TYPE_VRVAIR"]],
  [floorHeating.vheatingCentralizedControllerObj, ["V_TYPE_HEATING_CENTRALIZED_CONTROLLER"]],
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

/** The descriptors of virtual devices by type number, as a string. */
export const vdeviceTypeObjMap: ReadonlyMap<string, AttachInfo> = new Map(
  TYPES_OF_CHANNEL.flatMap(([info, types]) => types.map((type) => [VdeviceType[type], info])),
);
