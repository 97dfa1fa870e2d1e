import type { Id } from "#app/base/records";
import type { DeviceCodeInfo } from "#app/catalogue/adding/deviceCode";
import type { ScanningDeviceDescriptor } from "#app/catalogue/adding/ScanningDeviceCatalogue";
import { opener } from "#app/navigation/opener";
import type { Navigator } from "#app/navigation/stack";

/** Inputs of all pages that lead to a new device. */
export interface AddDeviceRouteParams {
  /** The device that the new one replaces, and its gateway. */
  sn: string;
  gatewayDeviceKey: string;
  isReplace: boolean;
  /** Room of the new device, "" for any. */
  roomId: Id;
  roomName: string;
}

/** Inputs of a page that adds the device whose code was scanned or entered. */
export interface CodeInputs extends AddDeviceRouteParams {
  scanResult: string;
}

export const openScanner = opener("Scan");
export const openManualInput = opener("ManualInput");

/** Opens the form for a device behind a gateway, with an A/P code. */
export const openPowerLineForm = opener("AddPLC");

export interface GatewayFormInputs extends CodeInputs {
  /** The gateway's network is already set up, and the gateway has reported its serial number. */
  addType?: "scan";
}
/** Opens the form for gateways, indoor stations and terminals. */
export const openGatewayForm = opener("AddGatewayandIndoor");

export const openEzvizForm = opener("AddEzvizCamera");

/** Inputs to connect a gateway to a network: a new one without a code, a new one with a code, or an existing one. */
export type GatewayNetworkInputs = { gatewayType: string } & (
  | ({ type: "scanDevice" } & AddDeviceRouteParams)
  | { type?: undefined; deviceKey: string; callBack(): void }
  | { type: "settingWifi"; deviceKey: string }
);
export const openGatewayNetwork = opener("AddDiraruGatewayPage");

export interface DeviceKindsInputs extends Partial<AddDeviceRouteParams> {
  /** Shows only the section with this type. Defaults to all. */
  deviceType?: string;
  scanResult?: DeviceCodeInfo;
  /** Called to ask for an A/P code. */
  guideMeterBlock?(): void;
}
/** Opens the kinds of devices that have no code, or whose code only identifies their kind. */
export const openDeviceKinds = opener("DevicesofScanDevice");

export interface DeviceSearchInputs {
  deviceData: ScanningDeviceDescriptor;
  /** The gateway that searches for a Bluetooth device. */
  currentGatewayDk?: string;
  scanResult?: DeviceCodeInfo;
}
/** Opens the guide to reset a wireless device, which then searches for it. */
export const openDeviceSearch = opener("ConfigDeviceFirstPage");

export interface WifiFormInputs {
  /** Key of the device, empty if the user must enter it. */
  deviceKey: string;
  deviceData: ScanningDeviceDescriptor;
  isCanEdit: boolean;
}
export const openWifiForm = opener("AddWifiDevice");

export const openMeterForm = opener("AddElectricityMeter");
export const openCollectorMeterForm = opener("AddCollectorMeter");

export const openMusicHosts = (navigator: Navigator, params: AddDeviceRouteParams): void =>
  navigator.push({
    name: "DevicesofBackgroundMusicDevice",
    component: "DevicesofBackgroundMusicDevice",
    params: { ...params, type: "backgroundMusicDevice" },
  });
export const openMusicHostForm = opener("AddBackgroundMusic");
