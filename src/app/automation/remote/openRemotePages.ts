import type { DeviceRecord, Id, VdeviceRecord } from "#app/base/records";
import type { CodeSet } from "#app/communication/requests/SocketHttpAddRemote";
import { opener } from "#app/navigation/opener";
import type { Navigator } from "#app/navigation/stack";
import { codeSetAppliances } from "./codeSetAppliances";

export interface BrandInputs {
  /** The remote of an IR blaster that needs codes, or the socket that needs a remote. */
  rowData: VdeviceRecord | DeviceRecord;
  /** Category of the appliance. */
  rowType: string;
}

export interface MatchInputs extends BrandInputs {
  /** The code sets to try. */
  irextList: CodeSet[];
}

export interface LearnInputs {
  data: VdeviceRecord;
  showType: "learn";
}

export interface SocketRemoteInputs {
  /** The socket. */
  deviceKey: string;
  remoteId: Id;
  remoteName: string;
  remoteStatus?: string | null;
  /** With `REMOTE_TYPE_MATCH` the remote uses a code set, otherwise it sends learned codes. */
  type: string;
}

/** Opens the page on which the user selects the brand of an appliance. */
export const openBrands = opener("SocketChooseBrandPage");
export const openSocketAir = opener("SocketAirEditPage");
/** For remotes that aren't virtual devices. */
export const openOlderSocketAir = opener("CustomEditPage");
export const openSocketHeater = opener("SocketWaterEditPage");

/** Opens the page on which the user tries the code sets. */
export const openMatch = (navigator: Navigator, params: MatchInputs): void =>
  opener(codeSetAppliances[params.rowType]!.match)(navigator, params);

/** Opens the page on which the remote of an IR blaster learns its buttons. */
export const openLearning = (navigator: Navigator, rowType: string, data: VdeviceRecord): void =>
  opener(codeSetAppliances[rowType]!.learn)(navigator, { data, showType: "learn" });
