import type { AroundWifi } from "#app/communication/cameras/LeChange";
import { opener } from "#app/navigation/opener";

interface NetworkParams {
  /** The vendor's serial number. */
  deviceId: string;
  /** The code on the camera, "" if there is none. */
  secure: string;
  /** Model code of the camera. */
  cameraType: string;
}

export interface EzvizNetworkInputs extends NetworkParams {
  /** Called after the page has closed itself. */
  configwifiSuccess(): void;
}
export const openEzvizNetwork = opener("EzvizConfigNetPage");

export interface LeChangeNetworkInputs extends NetworkParams {
  /** Called after the page has closed itself, with the code to store with the camera. */
  configwifiSuccess(code: string): void;
}
export const openLeChangeNetwork = opener("LeChangeConfigWifiPage");

export interface FirstPasswordInputs {
  deviceId: string;
  cameraInitSuccess(password: string): void;
}
/** Opens the page to set the password of a new camera. */
export const openCameraInit = opener("CameraInitPage");

export interface PasswordCheckInputs {
  deviceId: string;
  passwordRightAction(password: string): void;
}
/** Opens the page to enter the existing password of a camera. */
export const openPasswordCheck = opener("CamePasswordCheckPage");

export interface WifiJoinInputs {
  deviceId: string;
  wifiData: AroundWifi;
}
export const openWifiJoin = opener("LechangeConnectWifiPages");
