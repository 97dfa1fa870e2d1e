/**
 * Exports everything that lists, cards and editors need from the catalogue. Modules that only a device's own views need
 * are imported directly.
 */
export { addAttachInfos } from "./attachAll";
export { addAttachInfo, addAttachInfoMeter, addDeviceState, initStateInfo } from "./attachDevice";
export { addVdeviceAttachInfo, addvDeviceState } from "./attachVdevice";
export { callHook } from "./callHook";
export {
  cardContent,
  getDeviceOfflineText,
  getsActualStrLength,
  iconStateOf,
  isStateStale,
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
