const motors = { 单轨: "track", 电机: "drive", 管状: "tube", 计时: "timer", 干接: "relay" };
const movedParts = {
  卷帘: "Roller",
  开合帘: "Drape",
  推窗器: "Vent",
  晾衣杆: "Rack",
  百叶帘: "Slat",
  蜂巢帘: "Pleat",
  斑马帘: "Zebra",
  天棚帘: "Roof",
  开门器: "Door",
};
const curtains = Object.entries(motors).flatMap(([prefix, motor]) =>
  Object.entries(movedParts).map(([part, name]) => [prefix + part, `${name} ${motor}`]),
);

/**
 * Short English names for devices in the showcase home whose literal translation would be too long for a card. A number
 * at the end of a name isn't part of the key.
 */
export const showcaseNames: Record<string, string> = {
  ...Object.fromEntries(curtains),
  双轨窗帘: "Twin drapes",
  花园窗帘: "Awning",

  // Lamps and switches
  地暖: "Floor heat",
  热水器: "Hot water",
  小四路开关执行器: "Mini quad",
  小四路: "Mini quad",
  单火一键开关: "Wire solo",
  单火两键开关: "Wire duo",
  单火两键: "Wire duo",
  单火三键开关: "Wire trio",
  单火三键: "Wire trio",
  一键触摸开关: "Touch solo",
  两键触摸开关: "Touch duo",
  两键: "Touch duo",
  三键触摸开关: "Touch trio",
  三键: "Touch trio",
  一键智慧触摸开关: "Smart solo",
  两键智慧触摸开关: "Smart duo",
  两键智慧: "Smart duo",
  三键智慧触摸开关: "Smart trio",
  三键智慧: "Smart trio",
  一键5A开关: "5A solo",
  两键5A开关: "5A duo",
  两键5A: "5A duo",
  调光执行器: "Dimmer",
  调色执行器: "Color lamp",
  渐变调光执行器: "Soft dimmer",
  渐变调光: "Soft dim",

  // Climate
  联网温控器: "Thermostat",
  新款联网温控器: "New thermo",
  联网温控器B: "Thermo B",
  防凝露温控器A: "Anti-dew A",
  防凝露温控器C: "Anti-dew C",
  电地暖温控面板: "Heat panel",
  新风控制器: "Fresh air",
  双风机新风控制器: "Twin-fan air",
  自洁新风机: "Self-clean",
  客厅地暖: "Lounge heat",
  餐厅地暖: "Dining heat",
  主卧地暖: "Parents heat",
  次卧地暖: "Guest heat",
  书房地暖: "Study heat",
  浴室地暖: "Bath heat",
  客厅空调: "Lounge AC",
  餐厅空调: "Dining AC",
  主卧空调: "Parents AC",
  书房空调: "Study AC",
  影音室空调: "Media AC",

  // Sensors, meters and sockets
  红外感应器: "Infrared",
  微波感应器: "Radar",
  红外报警器: "IR alarm",
  存在传感器: "Presence",
  主从感应器: "Paired",
  红外光感器: "Infrared lux",
  微波光感器: "Radar lux",
  水浸传感器: "Leak sensor",
  电源时序器: "Sequencer",
  WiFi插座10A: "10A Wi-Fi",
  WiFi插座16A: "16A Wi-Fi",
  蓝牙插座10A: "10A BT",
  蓝牙插座16A: "16A BT",
  电力监测器: "Wattmeter",
  导轨电表: "Rail meter",
  采集电表: "Bus meter",

  // Remotes, music and cameras
  卧室空调: "Bedroom AC",
  卧室机顶盒: "Cable box",
  自定义遥控: "My remote",
  "球型摄像头 TP1": "TP1 dome",
  "球型摄像头 TP1S": "TP1S dome",
  "球型摄像头 TP7": "TP7 dome",
  "枪机摄像头 TF1": "TF1 bullet",
  C6HN互联网摄像机: "C6HN cam",
  C6HC互联网摄像机: "C6HC cam",
  C5S互联网摄像机: "C5S cam",
  CTQ5X互联网摄像机: "CTQ5X cam",

  // Panels
  三键触摸面板: "Panel trio",
  三键面板: "Panel trio",
  四寸触控屏: "4-inch",
  多功能面板: "Multikey",
  四路干接点二代: "Contact II",
  四路干接点三代: "Contact III",
};
