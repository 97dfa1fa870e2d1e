import { CONTROL_NONE } from "#app/catalogue/SocketRemoteData";
import { alarms } from "../devices/alarms";
import { channels } from "../devices/channels";
import { gardenCamera, loungeCamera } from "./cameraSetup";
import { climateSetup } from "./climateSetup";
import type { HousePlan, PlannedGateway } from "./HousePlan";
import { loungeKeys } from "./loungeKeys";

const on = { switch_ch1: true };
const [lock] = alarms.plcConverter.variants;

const newRemotes = channels(["空调", "V_TYPE_AIR_INFRARED"], ["电视", "V_TYPE_TV_INFRARED"]).map((remote) => ({
  ...remote,
  controlType: CONTROL_NONE,
}));

export const energyClasses = ["照明", "空调", "冰箱", "洗衣机"];

/** A gateway that is also the home's router. */
export const ROUTER: PlannedGateway = { name: "路由器", code: "31733010001" };

/** The default house of the demo. */
export const demoHouse: HousePlan = {
  name: "湖畔的家",
  location: "杭州",
  gateways: [
    { name: "一楼网关" },
    { name: "二楼网关" },
    { name: "花园网关", offline: true },
    { name: "蓝牙网关", kind: "blueToothGateway" },
    ROUTER,
  ],
  intercoms: [{ name: "室内机", kind: "intercomDNAKE" }],
  rooms: [
    {
      name: "客厅",
      picture: 1,
      gateway: 0,
      devices: [
        {
          name: "吊灯",
          kind: "dimingLamp",
          state: { ...on, diming: 80 },
          label: { aid: "200001", password: "2468" },
        },
        { name: "氛围灯", kind: "colorLamp", state: { ...on, diming: 45, color: "643214" }, key: "20A0000F" },
        { name: "落地灯", kind: "switchControl", label: { aid: "200003", password: "1357" } },
        {
          name: "触摸开关",
          kind: "threeTouchSwitchLampControl",
          channels: ["沙发灯", "射灯", "灯带"],
          state: on,
          configuration: loungeKeys.touch,
        },
        { name: "电视插座", kind: "switchControl", state: { ...on, rollingCurtain: 2 } },
        { name: "窗帘", kind: "opencloseCurtain", state: { current_percent: 100 } },
        { name: "空调", kind: "networkingThermostat", ...climateSetup.networkingThermostat },
        { name: "露台灯", kind: "switchControl", gateway: 2 },
        { name: "人体感应器", kind: "bodyInfraredsensor" },
        { name: "环境传感器", kind: "TemperatureHumidityLightSensor" },
        { name: "入户门锁", kind: "plcConverter", state: lock.state },
        { name: "报警器", kind: "alarm" },
      ],
      later: [
        { name: "液晶面板", kind: "lcd", version: "LNPX-CTP-A20190312", configuration: loungeKeys.lcd },
        { name: "多功能面板", kind: "MultifunctionPanel", channels: [], configuration: loungeKeys.panel },
        { name: "七寸触控屏", kind: "lcdTouchControl" },
        loungeCamera,
        // The host's second room is the dining room.
        {
          name: "背景音乐",
          kind: "backgroundMusic",
          key: "6C000001",
          channels: ["客厅音乐", { alias: "餐厅音乐", roomId: 102 }],
        },
      ],
      order: ["吊灯", "沙发灯", "氛围灯", "会客"],
    },
    {
      name: "餐厅",
      picture: 0,
      gateway: 0,
      devices: [
        {
          name: "渐变调光",
          kind: "gradualDimmingLamp",
          key: "20A0001C",
          channels: ["餐桌灯", "酒柜灯"],
          state: { ...on, diming_target_ch1: 60 },
        },
        { name: "壁灯", kind: "onePressKeySingleFireWire", label: { aid: "200010", password: "8024" } },
        { name: "花园灯", kind: "dimingLamp", gateway: 2 },
      ],
    },
    {
      name: "主卧",
      picture: 5,
      gateway: 1,
      devices: [
        { name: "吸顶灯", kind: "dimingLamp", state: { diming: 35 } },
        { name: "床头开关", kind: "twoTouchSwitchLampControl", channels: ["左床头灯", "右床头灯"], state: on },
        { name: "夜灯", kind: "colorLamp", state: { diming: 10, color: "641e05" } },
        { name: "衣帽间灯", kind: "oneTouchSwitchLampControl" },
        { name: "卷帘", kind: "dooyaCurtain", state: { rollingCurtain: "1" } },
        { name: "空调", kind: "fanCoil", state: { power_on: false, current_temp: 27 } },
        { name: "温湿度传感器", kind: "TemperatureHumiditySensor" },
      ],
      order: ["左床头灯", "右床头灯", "吸顶灯"],
    },
    {
      name: "次卧",
      picture: 9,
      gateway: 1,
      devices: [
        { name: "吸顶灯", kind: "dimingLamp" },
        { name: "单火开关", kind: "twoPressKeySingleFireWire", channels: ["壁灯", "台灯"] },
      ],
      // The remotes aren't set up yet.
      later: [{ name: "红外转发器", kind: "infraredTransponderWifi", channels: newRemotes }],
    },
    {
      name: "儿童房",
      picture: 10,
      gateway: 1,
      devices: [
        { name: "星空灯", kind: "colorLamp", state: { ...on, diming: 60, color: "0a1e64" } },
        { name: "吸顶灯", kind: "switchControl" },
        { name: "护眼灯", kind: "dimingLamp", state: { diming: 70 } },
        {
          name: "多联机",
          kind: "CommonVrvConditionController",
          code: "31711100009",
          channels: ["空调"],
          ...climateSetup.CommonVrvConditionController,
        },
      ],
    },
    {
      name: "书房",
      picture: 3,
      gateway: 1,
      devices: [
        { name: "台灯", kind: "dimingLamp", state: { ...on, diming: 90 }, key: "20E00012" },
        { name: "书柜执行器", kind: "doubleWaySwitchControl", channels: ["书柜灯", "画灯"] },
        { name: "风扇", kind: "switchControl", state: { rollingCurtain: 6 } },
        { name: "插座", kind: "socketWiFi10A", energyClass: "照明" },
        { name: "空调", kind: "networkingThermostatB", ...climateSetup.networkingThermostatB },
      ],
      later: [gardenCamera],
    },
    {
      name: "厨房",
      picture: 12,
      gateway: 0,
      devices: [
        {
          name: "四路执行器",
          kind: "fourWaySwitchCt",
          channels: ["吊柜灯", "操作台灯", "吸顶灯", "水槽灯"],
          state: { channel_collection: [1, 2, 3, 4].map((channel) => ({ channel, switch: channel === 2 })) },
        },
        { name: "排气扇", kind: "switchControl", state: { rollingCurtain: 5 } },
        { name: "烟雾报警器", kind: "smoke" },
        { name: "燃气报警器", kind: "gas" },
        { name: "总电表", kind: "guidewayAmmeter" },
      ],
      meters: [{ name: "总电表", type: 0, device: "总电表" }],
    },
    {
      name: "卫生间",
      picture: 19,
      gateway: 0,
      devices: [
        { name: "镜前灯", kind: "oneTouchSwitch5AControl" },
        { name: "浴室开关", kind: "twoTouchSwitch5AControl", channels: ["淋浴灯", "顶灯"] },
        { name: "四路执行器", kind: "fourWaySwitch", channels: ["镜柜", "毛巾架", "地热", "排气扇"] },
        {
          name: "温控器",
          kind: "elecfloorHeatingTemControlPanel",
          ...climateSetup.elecfloorHeatingTemControlPanel,
          heats: ["卫生间地热"],
        },
        { name: "人体感应器", kind: "bodyInfrared", state: { people: false } },
      ],
    },
  ],
  zones: [
    {
      name: "客厅",
      delay: 90,
      watches: { 客厅人体感应器: { people: true } },
      alarms: ["客厅报警器", "客厅吊灯", "客厅射灯"],
    },
    { name: "卫生间", watches: { 卫生间人体感应器: { people: true } }, alarms: ["卫生间顶灯"] },
    {
      name: "厨房",
      isAlways: true,
      watches: { 厨房烟雾报警器: { trig: true }, 厨房燃气报警器: { alarm_state: 1 } },
      alarms: ["厨房排气扇", "客厅吊灯"],
    },
  ],
  scenes: [
    {
      name: "回家",
      picture: 0,
      actions: {
        客厅吊灯: { switch_ch1: true, diming: 80 },
        客厅灯带: "on",
        餐厅餐桌灯: "on",
        主卧夜灯: "on",
        卫生间温控器: { power_on: true, temperature: 24 },
      },
      zones: { 客厅: "off", 卫生间: "off" },
    },
    { name: "离家", picture: 1, actions: "off", zones: { 客厅: "on", 卫生间: "on" } },
    {
      name: "影音",
      picture: 15,
      room: "客厅",
      actions: {
        客厅吊灯: "off",
        客厅射灯: "off",
        客厅沙发灯: "off",
        客厅氛围灯: { switch_ch1: true, diming: 20, color: "0a1464" },
      },
    },
    { name: "睡眠", picture: 13, actions: "off" },
    {
      name: "会客",
      picture: 16,
      room: "客厅",
      actions: {
        客厅吊灯: { switch_ch1: true, diming: 100 },
        客厅沙发灯: "on",
        客厅射灯: "on",
        客厅灯带: "on",
        客厅窗帘: { curtain_percent: 50 },
      },
    },
    {
      name: "用餐",
      picture: 17,
      room: "餐厅",
      actions: { 餐厅餐桌灯: { diming_target_ch1: 75 }, 餐厅酒柜灯: "on", 客厅吊灯: { switch_ch1: true, diming: 30 } },
    },
    { name: "全开", picture: 11, room: "客厅", actions: "on" },
    { name: "全关", picture: 12, room: "客厅", actions: "off" },
    {
      name: "阅读",
      picture: 8,
      room: "书房",
      actions: { 书房台灯: { switch_ch1: true, diming: 90 }, 书房书柜灯: "on" },
    },
    { name: "晚安", picture: 7, room: "主卧", actions: "off" },
    { name: "夜间关灯", actions: { 客厅吊灯: "off", 厨房操作台灯: "off" }, time: "0 30 23 * * ?" },
    {
      name: "夜间亮灯",
      actions: { 卫生间镜前灯: "on" },
      awaits: { 卫生间人体感应器: { people: true }, 客厅人体感应器: { people: false } },
    },
  ],
  common: [
    "回家",
    "离家",
    "客厅影音",
    "睡眠",
    "客厅吊灯",
    "客厅沙发灯",
    "客厅氛围灯",
    "餐厅餐桌灯",
    "客厅窗帘",
    "客厅空调",
    "主卧吸顶灯",
    "书房台灯",
    "厨房操作台灯",
    "厨房排气扇",
    "厨房烟雾报警器",
    "餐厅花园灯",
  ],
  energyClasses,
};
