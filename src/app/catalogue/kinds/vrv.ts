import type { AttachInfo } from "#app/base/attachInfo";
import { describe } from "../describe";

/** The master of a multi-split air conditioner; each indoor unit is a virtual device. */
const vrvMaster = (maxVirtualNumber: number, buttonType: number): AttachInfo =>
  describe({
    group: "air",
    picture: "d_online_vrv",
    configComponent: "VRVVirtualConfigView",
    hasVdevice: true,
    maxVirtualNumber,
    isShowSaveBtn: true,
    reportRule: "vrvController",
    functions: { slave_status: [] },
    LCD: { screenType: () => 7 },
    multifunctionPanel: { screenType: "空调", buttonType },
  });

export const vVRVObj = vrvMaster(32, 6);

/** The maximum number of units depends on the addresses in its settings. */
export const commonVRVObj = vrvMaster(0, 12);

export const vrvKinds = {
  VRVAirDevice: vVRVObj,
  CommonVrvConditionController: commonVRVObj,
};
