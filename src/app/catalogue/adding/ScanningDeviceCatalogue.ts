import { DeviceType, type TypeName } from "#app/base/DeviceType";
import { WiFiDeviceTopicKey } from "#app/base/WiFiDeviceTopicKey";

/** A kind of device that can be added without its code. */
export interface ScanningDeviceDescriptor {
  deviceName: string;
  deviceImg: string;
  deviceType: TypeName;
  /** How to reset the device before adding it: an illustration and instructions. */
  deviceHelpImg?: string;
  tipText?: string;
  /** true: found by a Bluetooth gateway, false: found by its own Wi-Fi hotspot. */
  isBleDev?: boolean;
  /** Prefix of its hotspot's name. The rest is the device's key. */
  wifiName?: string;
  isContains?: boolean;
  /** Replaces the gateway's key, because Wi-Fi devices have no gateway. */
  gatewayDeviceKey?: string;
}

const kind = (deviceName: string, deviceType: TypeName, deviceImg: string): ScanningDeviceDescriptor => ({
  deviceName,
  deviceType,
  deviceImg,
});

const wifi = (topic: keyof typeof WiFiDeviceTopicKey, name: string) => ({
  isBleDev: false,
  wifiName: `VORNAKIT_${name}_`,
  isContains: true,
  gatewayDeviceKey: WiFiDeviceTopicKey[topic],
});

const socketReset = {
  deviceHelpImg: "guide_socket",
  tipText: "按住侧部开关键，保持5秒左右,至指示灯快闪，即重置成功。",
};
const bluetoothSocket = { ...socketReset, isBleDev: true };
const wifiSocket = { ...socketReset, ...wifi("WIFIPLUG", "PLUG") };

const transponder = {
  ...kind("WiFi红外转发器", DeviceType.TYPE__INFRARED_TRANSPONDER_WIFI, "InfraredTransponder_Wifi"),
  ...wifi("INFRAREDTRANSPONDER", "INFRARED"),
  deviceHelpImg: "guide_transponder",
  tipText: "请将转发器接上电源,长按设备底部的重置键5秒直至指示灯快闪。",
};
const gas = {
  ...kind("可燃气体探测器", DeviceType.TYPE_GAS, "gas_heiman"),
  ...wifi("GASSEN", "GASSEN"),
  deviceHelpImg: "guide_gas",
  tipText: "请将报警器接上电源,长按设备重置键5秒直至WiFi红灯快闪。",
};
const smoke = {
  ...kind("无线烟雾探测器", DeviceType.TYPE_SMOKE, "smoke_lot"),
  ...wifi("SMOKESEN", "SMOKESEN"),
  deviceHelpImg: "guide_smoke",
  tipText: "请连续按5下重置按钮，然后长按至闪烁状态,再点击下一步开始连接WiFi。",
};
const water = {
  ...kind("水浸探测器", DeviceType.TYPE_WATER, "water_sh_w1"),
  ...wifi("WATERSEN", "WATERSEN"),
  deviceHelpImg: "guide_water",
  tipText: "连续短接5次水触底，每次都有滴的声音，语音提示进入配置模式",
};
const sos = {
  ...kind("紧急按钮", DeviceType.TYPE_SOS_WIFI_BUTTON, "sos"),
  ...wifi("SOSSEN", "SOSSEN"),
  deviceHelpImg: "guide_sos",
  tipText: "打开后盖，长按电池旁的配置键5秒，直至设备正面绿灯闪烁，进入配网模式",
};

type Kinds = readonly ScanningDeviceDescriptor[];

export const scanningDevice_gateway: Kinds = [
  kind("智能网关", DeviceType.TYPE_DIRARU_GATEWAY, "d_online_router"),
  kind("多功能网关", DeviceType.TYPE_MULTIFUNCTION_GATEWAY, "d_online_router"),
  // Set up in the same way as a smart gateway.
  kind("蓝牙网关", DeviceType.TYPE_DIRARU_GATEWAY, "d_online_router"),
];
export const scanningDevice_bleSocket: Kinds = [
  { ...kind("蓝牙空调伴侣", DeviceType.TYPE_SOCKET_BLE_16A, "ble_socket_16"), ...bluetoothSocket },
  { ...kind("蓝牙智能插座", DeviceType.TYPE_SOCKET_BLE_10A, "ble_socket_10"), ...bluetoothSocket },
];
export const scanningDevice_wifiSocket: Kinds = [
  { ...kind("WiFi空调伴侣", DeviceType.TYPE_SOCKET_WIFI_16A, "wifi_socket_16"), ...wifiSocket },
  { ...kind("WiFi智能插座", DeviceType.TYPE_SOCKET_WIFI_10A, "wifi_socket_10"), ...wifiSocket },
];
export const sensorCLassDevice: Kinds = [water, smoke, gas, sos];
export const otherDevice: Kinds = [transponder];
export const meterDevice: Kinds = [
  kind("电表", DeviceType.TYPE_ELEC_METER, "d_elecMeter"),
  kind("载波电能表", DeviceType.TYPE_GUIDEWAY_AMMETER, "d_on_guideway_ammeter"),
  kind("采集器电表", DeviceType.TYPE_COLLECTORMETER, "collectorMeter"),
];
export const musicDevice: Kinds = [kind("背景音乐", DeviceType.TYPE_BACKGROUNG_MUSIC, "d_backgroundMusic")];

const wifiKinds = [...scanningDevice_wifiSocket, ...sensorCLassDevice, ...otherDevice];

/** Returns how to connect a Wi-Fi device to another network after it was added. */
export const wifiKindOf = (deviceType: string | undefined): ScanningDeviceDescriptor | undefined =>
  wifiKinds.find((other) => other.deviceType === deviceType);

/** Whether devices of this type are connected by Wi-Fi or Bluetooth. */
export const isWireless = (deviceType: string): boolean =>
  [...wifiKinds, ...scanningDevice_bleSocket].some((other) => other.deviceType === deviceType);
