/** The one address under which the rest of the app asks what it knows of a device. */
export { addAttachInfos } from "./attachAll";
export { addAttachInfo, addAttachInfoMeter, addDeviceState, initStateInfo } from "./attachDevice";
export { addVdeviceAttachInfo, addvDeviceState } from "./attachVdevice";
export { callHook } from "./callHook";
export {
  cardFace,
  getDeviceOfflineText,
  getsActualStrLength,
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
export { CURTAIN_KINDS, rollingCurtainIcon, rollingCurtainOffIcon, rollingCurtainStopIcon } from "./curtainKinds";
export * from "./GroupFilter";
export { commandTarget, isCollectorMeter, isVirtual, stateKeyOf } from "./holder";
export { type LcdScreenTemplate, newScreenList, oldScreenList, requireLcdSingleImage } from "./lcdScreens";
export { LOAD_KINDS, switchIcon, switchStateOffIcon, vDeviceIcon } from "./loadKinds";
export { getOpenDeviceNumber, getOpenDevices, type OpenDeviceEntry } from "./openDevices";
export * from "./panelIcons";
export { addAttachInfoToRoom } from "./roomPicture";
export { getInfraredTransponderObj, getVirtualImage, type InfraredVdeviceTemplate, indoorIcon } from "./virtualKinds";
