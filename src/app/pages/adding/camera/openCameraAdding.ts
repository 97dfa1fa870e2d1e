import type { AroundWifi } from "#app/communication/cameras/LeChange";
import type { Navigator } from "#app/navigation/stack";

interface NetworkParams {
  /** The maker's serial number. */
  deviceId: string;
  /** The code on the camera, "" when it has none. */
  secure: string;
  /** The model's code. */
  cameraType: string;
}

export interface EzvizNetworkParams extends NetworkParams {
  /** Called when the page has closed itself. */
  configwifiSuccess(): void;
}
export const openEzvizNetwork = (navigator: Navigator, params: EzvizNetworkParams): void =>
  navigator.push({ name: "EzvizConfigNetPage", component: "EzvizConfigNetPage", params });

export interface LeChangeNetworkParams extends NetworkParams {
  /** The same, with the code that is to be kept with the camera. */
  configwifiSuccess(code: string): void;
}
export const openLeChangeNetwork = (navigator: Navigator, params: LeChangeNetworkParams): void =>
  navigator.push({ name: "LeChangeConfigWifiPage", component: "LeChangeConfigWifiPage", params });

export interface FirstPasswordParams {
  deviceId: string;
  cameraInitSuccess(password: string): void;
}
/** Gives a new camera its password. */
export const openCameraInit = (navigator: Navigator, params: FirstPasswordParams): void =>
  navigator.push({ name: "CameraInitPage", component: "CameraInitPage", params });

export interface PasswordCheckParams {
  deviceId: string;
  passwordRightAction(password: string): void;
}
/** Asks for the password that a camera has. */
export const openPasswordCheck = (navigator: Navigator, params: PasswordCheckParams): void =>
  navigator.push({ name: "CamePasswordCheckPage", component: "CamePasswordCheckPage", params });

export interface WifiJoinParams {
  deviceId: string;
  wifiData: AroundWifi;
}
export const openWifiJoin = (navigator: Navigator, params: WifiJoinParams): void =>
  navigator.push({ name: "LechangeConnectWifiPages", component: "LechangeConnectWifiPages", params });
