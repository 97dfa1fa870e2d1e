import type { DeviceRecord, Id, VdeviceRecord } from "#app/base/records";
import type { CodeSet } from "#app/communication/requests/SocketHttpAddRemote";
import { opener } from "#app/navigation/opener";
import type { Navigator } from "#app/navigation/stack";
import { remoteKinds } from "./remoteKinds";

export interface BrandParams {
  /** The transponder's remote that is to get its codes, or the socket that is to get a remote. */
  rowData: VdeviceRecord | DeviceRecord;
  /** The category of the appliance. */
  rowType: string;
}

export interface MatchParams extends BrandParams {
  /** The code sets to be tried. */
  irextList: CodeSet[];
}

export interface LearnParams {
  data: VdeviceRecord;
  showType: "learn";
}

export interface SocketRemoteParams {
  /** The socket. */
  deviceKey: string;
  remoteId: Id;
  remoteName: string;
  remoteStatus?: string | null;
  /** `REMOTE_TYPE_MATCH`, or else it sends what it has learned. */
  type: string;
}

/** Lets the user choose the brand of an appliance. */
export const openBrands = opener("SocketChooseBrandPage");
export const openSocketAir = opener("SocketAirEditPage");
/** For remotes that are no virtual devices. */
export const openOlderSocketAir = opener("CustomEditPage");
export const openSocketHeater = opener("SocketWaterEditPage");

/** Lets the user try one code set after the other. */
export const openMatch = (navigator: Navigator, params: MatchParams): void =>
  opener(remoteKinds[params.rowType]!.match)(navigator, params);

/** Lets the user teach a transponder's remote its keys. */
export const openLearning = (navigator: Navigator, rowType: string, data: VdeviceRecord): void =>
  opener(remoteKinds[rowType]!.learn)(navigator, { data, showType: "learn" });
