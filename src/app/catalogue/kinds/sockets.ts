import type { AttachInfo, SocketBlock } from "#app/base/attachInfo";
import { appText } from "#app/translation/appText";
import { onOffAction } from "../actions";
import { createSpeechBlock } from "../createSpeechBlock";
import { type DeviceKindDescription, describe } from "../describe";
import { controlTypes } from "../panels/controlTypes";

/** Maximum number of remotes of a 16 A socket. */
export const SOCKET_WIFI_16A_MAX_VDEVICE_NUM = 1;

const readings = {
  voltage: "0.000",
  current: "0.000",
  power: "0.000",
  electricity: "0.000",
  timestamp: "2019-07-26 08:44:00",
};
type SocketState = typeof readings & { switch_ch1: boolean };

/** A smart socket. Can't be controlled by voice, because the connected appliance is unknown. */
const socket = (picture: string, isOn: boolean, own: DeviceKindDescription<SocketState>): AttachInfo =>
  describe({
    picture,
    group: "energy",
    isShowHomePage: true,
    isCountDevice: true,
    isOpenedAtHome: true,
    functions: { switch_ch1: isOn, ...readings },
    ...own,
  });

const socket10A = (
  picture: string,
  command: { ch?: 1 },
  own: DeviceKindDescription<SocketState> & { socket: SocketBlock },
): AttachInfo =>
  socket(picture, false, {
    component: "Socket10AControl",
    onOffState: (state) => state.switch_ch1,
    scene: { ...onOffAction(controlTypes.switch, "switch_ch1", 1), stored: { actionType: "controlMqttDevice" } },
    speech: { ...createSpeechBlock((isOn) => ({ ...command, switch_ch1: isOn })), support: false },
    ...own,
  });

/** For air conditioners, which it controls by infrared. Its card shows only that it is online. */
const socket16A = (picture: string, own: SocketBlock): AttachInfo =>
  socket(picture, true, {
    socket: own,
    component: "Socket16AControl",
    configComponent: "Socket16AConfigView",
    isShowSaveBtn: true,
    hasVdevice: true,
    reportsForChannels: true,
    maxVirtualNumber: SOCKET_WIFI_16A_MAX_VDEVICE_NUM,
    onOffState: () => true,
    switchStateString: () => appText("在线"),
  });

export const wifi10ASocketObj = socket10A(
  "wifi_socket_10",
  { ch: 1 },
  { socket: { isSwitched: true, isWifi: true }, configComponent: "Socket10AConfigView" },
);
export const ble10ASocketObj = socket10A("ble_socket_10", {}, { socket: { isSwitched: true } });
export const wifi16ASocketObj = socket16A("wifi_socket_16", { isWifi: true });
export const ble16ASocketObj = socket16A("ble_socket_16", {});

export const socketKinds = {
  socketWiFi10A: wifi10ASocketObj,
  socketWiFi16A: wifi16ASocketObj,
  socketBle10A: ble10ASocketObj,
  socketBle16A: ble16ASocketObj,
};
