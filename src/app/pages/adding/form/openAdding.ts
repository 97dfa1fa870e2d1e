import type { Fields, Id } from "#app/base/records";
import type { DeviceCodeInfo } from "#app/catalogue/adding/deviceCode";
import type { ScanningDeviceDescriptor } from "#app/catalogue/adding/ScanningDeviceCatalogue";
import { opener } from "#app/navigation/opener";
import type { Navigator } from "#app/navigation/stack";

/** What all pages on the way to a new device are opened with. */
export interface AddDeviceRouteParams {
  /** The device that the new one replaces, and its gateway. */
  sn: string;
  gatewayDeviceKey: string;
  isReplace: boolean;
  /** Where the new one goes; "" for wherever. */
  roomId: Id;
  roomName: string;
}

/** The same with the code, as it was read or typed. */
export interface CodeParams extends AddDeviceRouteParams {
  scanResult: string;
}

export const openScanner = opener("Scan");
export const openManualInput = opener("ManualInput");

/** Devices behind a gateway, by an A/P code. */
export const openPowerLineForm = opener("AddPLC");

export interface GatewayFormParams extends CodeParams {
  /** Its network has been set up already, which told who it is. */
  addType?: "scan";
}
/** Gateways, indoor units and terminals. */
export const openGatewayForm = opener("AddGatewayandIndoor");

export const openEzvizForm = opener("AddEzvizCamera");

/** How a gateway comes into a network: a new one without a code, one whose code is known, one of the home. */
export type GatewayNetworkParams = { gatewayType: string } & (
  | ({ type: "scanDevice" } & AddDeviceRouteParams)
  | { type?: undefined; deviceKey: string; callBack(): void }
  | { type: "settingWifi"; deviceKey: string }
);
export const openGatewayNetwork = opener("AddDiraruGatewayPage");

export interface KindsParams extends Partial<AddDeviceRouteParams> {
  /** Only the section with this kind; without it all. */
  deviceType?: string;
  scanResult?: DeviceCodeInfo;
  /** Asks for an A/P code. */
  guideMeterBlock?(): void;
}
/** Devices without a code, or whose code tells but what they are. */
export const openDeviceKinds = opener("DevicesofScanDevice");

export interface DeviceSearchParams {
  deviceData: ScanningDeviceDescriptor;
  /** The gateway that looks for a Bluetooth device. */
  currentGatewayDk?: string;
  scanResult?: DeviceCodeInfo;
}
/** How a wireless device is reset, and the search for it. */
export const openDeviceSearch = opener("ConfigDeviceFirstPage");

export interface WifiFormParams {
  /** Empty when it is typed by hand. */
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
export const openMusicHostForm = (navigator: Navigator, params: AddDeviceRouteParams & { deviceInfo: Fields }): void =>
  navigator.push({ name: "AddBackgroundMusic", component: "AddBackgroundMusic", params });
