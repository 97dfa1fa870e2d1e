import type { Id } from "./records";

/** Parses type codes separated by spaces. Two codes joined by a dash are a range. */
function codes(text: string): ReadonlySet<string> {
  const all = new Set<string>();
  for (const part of text.split(" ").filter(Boolean)) {
    const [first, last] = /^\d+-\d+$/.test(part) ? part.split("-").map(Number) : [];
    if (first === undefined || last === undefined) all.add(part);
    else for (let code = first; code <= last; code++) all.add(String(code));
  }
  return all;
}

const kind = <T extends string>(type: T, text: string) => Object.assign(codes(text), { type });

/**
 * The known kinds of devices: the type name, and the type codes, which are the first 11 characters of a serial number.
 * No code belongs to two types. The compiler requires a descriptor for each type (`catalogue/deviceTypes.ts`).
 */
export const appDeviceSn = {
  gatewayTypeCodeArray: kind(
    "gateway",
    "31731010101-31731010106 31733010001-31733010007 31733010101-31733010104 31733010201-31733010204 31733010301-31733010304 31733010401-31733010404 32031010101-32031010104 32031010106 32033010001-32033010007 32033010101-32033010104 32033010201-32033010204 32033010301-32033010304 32033010401-32033010404",
  ),
  touchcontrolGatewayTypeCodeArray: kind("gateway", "32031020001 32031020002"),
  gatewayFourInchTypeCodeArray: kind("gatewayFourInch", "31731020006 32013010013 32031020006"),
  inDoorTypeCodeArray: kind(
    "intercom",
    "31751010001 31752010001 31753010001-31753010004 31753020001-31753020004 31754010001 32051010001 32052010001 32053010001-32053010003 32053020001 32053020002 32054010001",
  ),
  inDoorDNAKETypeCodeArray: kind("intercomDNAKE", "32053010005"),
  switchControlTypeCodeArray: kind("switchControl", "31711010001-31711010008 32011010001-32011010008"),
  dimingLightTypeCodeArray: kind(
    "dimingLamp",
    "31711020001-31711020003 31711020101 32011020001-32011020003 32011020101",
  ),
  gradualDimmingLampTypeCodeArray: kind("gradualDimmingLamp", "31711020004 32011020004"),
  colorLightTypeCodeArray: kind("colorLamp", "31711030001-31711030003 32011030001-32011030003"),
  singleTrackCurtainTypeCodeArray: kind(
    "singleTrackCurtain",
    "31711040001-31711040003 32011040001-32011040003 32011040007",
  ),
  powerMonitorTypeCodeArray: kind(
    "powerMonitor",
    "31741010001 31741020001-31741020004 31741020006 31741020008 32041010001 32041020001-32041020008",
  ),
  guidewayAmmeterTypeCodeArray: kind("guidewayAmmeter", "31741060001"),
  heatingCentralizedControllerTypeCodeArray: kind(
    "floorHeatingCentralizedController",
    "31711080001-31711080003 32011080001-32011080003",
  ),
  onePressKeySingleFireWireTouchSwitchTypeCodeArray: kind(
    "onePressKeySingleFireWire",
    "31712030004 31712030006 32012030004 32012030006",
  ),
  TwoPressKeySingleFireWireTouchSwitchTypeCodeArray: kind(
    "twoPressKeySingleFireWire",
    "31712030003 31712030005 32012030003 32012030005",
  ),
  ThreePressKeySingleFireWireTouchSwitchTypeCodeArray: kind("threePressKeySingleFireWire", "31712030002 32012030002"),
  FourPressKeySingleFireWireTouchSwitchTypeCodeArray: kind("fourPressKeySingleFireWire", ""),
  oneTouchSwitchLampControlTypeCodeArray: kind(
    "oneTouchSwitchLampControl",
    "31712020301-31712020307 32012020301-32012020308",
  ),
  oneTouchSwitch5AControlTypeCodeArray: kind(
    "oneTouchSwitch5AControl",
    "31712060001 31712060003 32012060001 32012060003",
  ),
  twoTouchSwitch5AControlTypeCodeArray: kind(
    "twoTouchSwitch5AControl",
    "31712060002 31712060004 32012060002 32012060004",
  ),
  NetworkingThermostatTypeCodeArray: kind("networkingThermostat", "31712010001 31712010002 32012010001-32012010003"),
  NetworkingThermostatNewTypeCodeArray: kind("networkingThermostatNew", "31712010007 32012010007"),
  NetworkingThermostatBTypeCodeArray: kind("networkingThermostatB", "31712010016 31712010018"),
  elecfloorHeatingTemControlPanelArray: kind("elecfloorHeatingTemControlPanel", "31713060003"),
  SinoCleanNewWindControllerTypeCodeArray: kind("sinocleanNewWindController", "31711130002 32011130002"),
  NetworkingThermostat_AntiSweat_A_TypeCodeArray: kind(
    "networkingThermostatAntiSweat_A",
    "31712010003-31712010006 31712010010",
  ),
  NetworkingThermostat_AntiSweat_C_TypeCodeArray: kind("networkingThermostatAntiSweat_C", "31712010011"),
  NatherNewWindController: kind("natherNewWindController", "31711130001 32011130001"),
  NatherNewWindControlleL2E: kind("natherNewWindControllerL2E", "31711130003"),
  DooyaCurtainTypeCodeArray: kind("dooyaCurtain", "31711040004 31711040008"),
  RollingDooyaCurtainCodeArray: kind("rollingDooyaCurtain", "31711120102"),
  CurtainDryContactCodeArray: kind("curtainDryContact", "31711040011"),
  openCloseCurtainCodeArray: kind("opencloseCurtain", "32011120101"),
  DoubleCurtainTypeCodeArray: kind("doubleTrackCurtian", "31711040101 31711040102 32011040101 32011040102"),
  OneTouchPanelTypeCodeArray: kind("oneKeyTouchPanel", "31713030301-31713030304 32013030301-32013030304"),
  TwoTouchPanelTypeCodeArray: kind("twoKeyTouchPanel", "31713030201-31713030204 32013030201-32013030204"),
  ThreeTouchPanelTypeCodeArray: kind("threeKeyTouchPanel", "31713030101-31713030104 32013030101-32013030104"),
  FourTouchPanelTypeCodeArray: kind("fourKeyTouchPanel", "31713030001-31713030004 32013030001-32013030004"),
  OneSagacityTouchPanelTypeCodeArray: kind("oneKeySagacityTouchPanel", "31713030305 31713030531 32013030305"),
  TwoSagacityTouchPanelTypeCodeArray: kind("twoKeySagacityTouchPanel", "31713030205 31713030535 32013030205"),
  ThreeSagacityTouchPanelTypeCodeArray: kind("threeKeySagacityTouchPanel", "31713030105 31713030539 32013030105"),
  FourSagacityTouchPanelTypeCodeArray: kind("fourKeySagacityTouchPanel", "31713030005 31713030543 32013030005"),
  SixTouchControlLightTypeCodeArray: kind("sixLightKeyTouchPanel", "31713030601"),
  SixTouchControlCurtainsTypeCodeArray: kind("sixCurtainsKeyTouchPanel", "31713030602"),
  SixTouchControlRollerTypeCodeArray: kind("sixRollerKeyTouchPanel", "31713030603"),
  LCDTypeCodeArray: kind(
    "lcd",
    "31713010001-31713010006 31713010009 31713020001 31713020101 32013010001-32013010005 32013020001 32013020101",
  ),
  LCDTouchControlTypeCodeArray: kind("lcdTouchControl", "31713010011 32013010011"),
  LCDTouchControlFourInchTypeCodeArray: kind("lcdTouchControlFourInch", "31713010201 32013010012"),
  PanelAdapterTypeCodeArray: kind("panelAdapter", "31714150002 32014150002"),
  bodyInfrared: kind(
    "bodyInfrared",
    "31721010001 31721010002 31721010004 31721010007-31721010009 32021010001 32021010002 32021010007-32021010009",
  ),
  bodyInfraredAlarm: kind("bodyInfraredAlarm", "31721010013 32021010013"),
  bodyInfraredWithMicrowaveArray: kind("bodyInfraredMicro", "31721010101-31721010103 32021010101-32021010103"),
  bodyInfraredWithSensorwaveArray: kind("bodyInfraredsensor", "31721110002 32021110002"),
  bodyInfraredMEXUDOR: kind("bodyInfraredMEXUDOR", "31721110004 32021110005"),
  VRVAirConditionControlArray: kind("VRVAirDevice", "31711100001-31711100006 32011100001-32011100006"),
  CommonVRVConditionControlArray: kind(
    "CommonVrvConditionController",
    "31711100007-31711100009 32011100007-32011100009",
  ),
  smokeAlarmTypeCodeArray: kind("smoke", "32021020004"),
  deviceQuadStemNodeArray: kind("fourStemNode", "31714070001-31714070006 32014070001-32014070006"),
  deviceQuadStemNodeNewArray: kind("fourStemNodeNew", "31711010105 32011010105"),
  deviceQuadStemNodeNew3Array: kind("fourStemNodeNew3", "31711010106 32011010108"),
  smartLockArray: kind(
    "plcConverter",
    "31711090001 31714040001-31714040005 31714040008 32011090001 32014040001-32014040003 32014040006-32014040008",
  ),
  switch2way1ATypeCodeArray: kind("doubleWaySwitchControl", "31711010101-31711010103 32011010101-32011010104"),
  switch4wayTypeCodeArray: kind(
    "fourWaySwitch",
    "31711050001-31711050004 32011050001-32011050004 32011050007 32011050008",
  ),
  switch4wayCtTypeCodeArray: kind(
    "fourWaySwitchCt",
    "31711050005 31711050006 31711050009 32011050005 32011050006 32011050009",
  ),
  switch4waySmallTypeCodeArray: kind("fourWaySwitchSmall", "31711050011 31711050012 32011050011 32011050012"),
  backgroundMusicTypeCodeArray: kind("backgroundMusic", "BA-"),
  infraredForwardingArray: kind("infraredTransponder", "31714010001-31714010005 32014010001-32014010006"),
  infraredWifiArray: kind("infraredTransponderWifi", "31714010009 32014010009"),
  floorHeatingTemControlPanelArray: kind(
    "floorHeatingTemControlPanel",
    "31713060001 31713060002 32013060001-32013060003",
  ),
  twoTouchSwitchLampControlArray: kind("twoTouchSwitchLampControl", "31712020201-31712020204 32012020201-32012020204"),
  threeTouchSwitchLampControlArray: kind("threeTouchSwitchLampControl", "31712020309 32012020309"),
  oneTouchSwitchSagacityLampControlTypeCodeArray: kind(
    "oneTouchSwitchSagacityLampControl",
    "31712020406 31712020407 32012020406 32012020407",
  ),
  twoTouchSwitchSagacityLampControlTypeCodeArray: kind(
    "twoTouchSwitchSagacityLampControl",
    "31712020205 31712020408 32012020205 32012020408",
  ),
  threeTouchSwitchSagacityLampControlTypeCodeArray: kind(
    "threeTouchSwitchSagacityLampControl",
    "31712020405 31712020409 32012020405 32012020409",
  ),
  SpecialCurtainTypeCodeArray: kind("specialCurtain", "31711040005-31711040007 32011040006 32011040008"),
  sub1gTypeCodeArray: kind("sub1gTranslate", "31714050001-31714050005 32014050001-32014050004"),
  AlarmTypeCodeArray: kind("alarm", "31711010009 32011010009"),
  GasAlarmTypeCodeArray: kind("gas", "32021050003"),
  MagneticDoorTypeCodeArray: kind("magneticdoor", ""),
  newDeviceQuadStemNodeArray: kind("newfourStemNode", "31714070007-31714070013 32014070007-32014070012"),
  LargeDoorTypeCodeArray: kind("largedoor", "31711050010 32011050010"),
  DualModeRepeaterArray: kind("dualModeRepeater", "31715010001-31715010003 31715020001 32015010001-32015010003"),
  HumanDetectorArray: kind("humanDetector", "31721110003 32021110003"),
  TemperatureHumiditySensorArray: kind("TemperatureHumiditySensor", "31721100002 31721100003 32021100002 32021100003"),
  TemperatureHumidityLightSensorArray: kind("TemperatureHumidityLightSensor", "31721030102 31721100005"),
  fanCoilActuatorArray: kind("fanCoil", "31711060001-31711060003 32011060001-32011060003"),
  MultifunctionPanelTypeCodeArray: kind("MultifunctionPanel", "31712050001 32012050001"),
  LeChangeCameraTypeCodeArray: kind("KRVLeChange", "KRVLeChange"),
  EzvizCameraTypeCodeArray: kind("EscrowEzviz", "EscrowEzviz"),
  bodyInfraredWithMicrowaveIMArray: kind("bodyInfraredMicro-im", "31721010104"),
  bodyInfraredIM: kind("bodyInfrared-im", "31721010010"),
  multifunctionalGatewayTypeCodeArray: kind("multifunctionalGateway", "32031010004"),
  diraruGatewayTypeCodeArray: kind("diraruGateway", "32031010003"),
  WiFiSocket10ATypeCodeArray: kind("socketWiFi10A", "32042010301"),
  WiFiSocket16ATypeCodeArray: kind("socketWiFi16A", "32042010302"),
  BlueToothSocket10ATypeCodeArray: kind("socketBle10A", "32042010303"),
  BlueToothSocket16ATypeCodeArray: kind("socketBle16A", "32042010304"),
  BlueToothSocketGatewayTypeCodeArray: kind("blueToothGateway", "32031010005 32031010006"),
  WiFiWaterFloodingTypeCodeArray: kind("water", "32021150001"),
  WiFiSOSButtonTypeCodeArray: kind("sosButton", "32021040002"),
  meterCollectorArray: kind("meterCollector", "31743020001"),

  // Models that differ from others of their type, and devices without a type.
  SceneTouchPanelTypeCodeArray: codes(
    "31713030004 31713030104 31713030204 31713030304 32013030004 32013030104 32013030204 32013030304",
  ),
  Hisense_VRVAirArray: codes("31711100001-31711100003 32011100001-32011100003"),
  Haier_VRVAirArray: codes("31711100004-31711100006 32011100004-32011100006"),
  CommonVRVConditionControlArray_special: codes("31711100009 32011100009"),
  leakageProtectorArray: codes(""),
  collectorMeterArray: codes("31744000001-31744000004"),
};

/** Returns the type code of a serial number, which peers may also send as a number. */
export const typeCodeOf = (sn?: Id | null): string => String(sn ?? "").slice(0, 11);
