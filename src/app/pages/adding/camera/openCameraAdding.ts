import type { AroundWifi } from "#app/communication/cameras/LeChange";
import { opener } from "#app/navigation/opener";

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
export const openEzvizNetwork = opener("EzvizConfigNetPage");

export interface LeChangeNetworkParams extends NetworkParams {
  /** The same, with the code that is to be kept with the camera. */
  configwifiSuccess(code: string): void;
}
export const openLeChangeNetwork = opener("LeChangeConfigWifiPage");

export interface FirstPasswordParams {
  deviceId: string;
  cameraInitSuccess(password: string): void;
}
/** Gives a new camera its password. */
export const openCameraInit = opener("CameraInitPage");

export interface PasswordCheckParams {
  deviceId: string;
  passwordRightAction(password: string): void;
}
/** Asks for the password that a camera has. */
export const openPasswordCheck = opener("CamePasswordCheckPage");

export interface WifiJoinParams {
  deviceId: string;
  wifiData: AroundWifi;
}
export const openWifiJoin = opener("LechangeConnectWifiPages");
