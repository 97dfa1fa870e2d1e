/** What lists, cards and editors ask of a device, under one address. What only its own views ask stands in files of their own. */
export { addAttachInfos } from "./attachAll";
export { addAttachInfo, addAttachInfoMeter, addDeviceState, initStateInfo } from "./attachDevice";
export { addVdeviceAttachInfo, addvDeviceState } from "./attachVdevice";
export { callHook } from "./callHook";
export {
  cardContent,
  getDeviceOfflineText,
  getsActualStrLength,
  iconStateOf,
  NO_SWITCH_STATE,
  type OnOff,
  requireDeviceOnOffState,
  requireDeviceOnOffStateImage,
  requireDeviceonNum,
  requireDeviceStateImage,
  setCardState,
  setCardStates,
} from "./cardState";
export { returnString, returnStringAir, returnStringSpeed, returnStringSpeedAir } from "./climateWords";
export { commandTarget, isVirtual, stateKeyOf } from "./commandTarget";
export { CURTAIN_KINDS, rollingCurtainIcon, rollingCurtainOffIcon, rollingCurtainStopIcon } from "./curtainKinds";
export * from "./GroupFilter";
export { LOAD_KINDS, switchIcon, switchStateOffIcon, vDeviceIcon } from "./loadKinds";
export { getOpenDeviceNumber, getOpenDevices, type OpenDeviceEntry } from "./openDevices";
export { type LcdScreenTemplate, newScreenList, oldScreenList, requireLcdSingleImage } from "./panels/lcdScreens";
export * from "./panels/panelIcons";
export { addAttachInfoToRoom } from "./roomPicture";
export { getInfraredTransponderObj, getVirtualImage, type InfraredVdeviceTemplate, indoorIcon } from "./virtualKinds";
