import { VdeviceType } from "#app/base/VdeviceType";
import { CONTROL_LEARNED, CONTROL_NONE } from "#app/catalogue/SocketRemoteData";

export interface Appliance {
  /** Name of a new remote, in Chinese for all languages. */
  alias: string;
  type: string;
  /**
   * Initial value for remotes of an IR blaster. With `CONTROL_NONE` the user selects the codes when the remote is first
   * opened.
   */
  controlType: number;
}

const HEATER: Appliance = { alias: "热水器", type: VdeviceType.V_TYPE_HEATER_INFRARED, controlType: CONTROL_LEARNED };
export const AIR_CONDITIONER: Appliance = {
  alias: "空调",
  type: VdeviceType.V_TYPE_AIR_INFRARED,
  controlType: CONTROL_NONE,
};

/** The appliances for which the user can add a remote. */
export const TRANSPONDER_APPLIANCES = [
  HEATER,
  AIR_CONDITIONER,
  { alias: "电视", type: VdeviceType.V_TYPE_TV_INFRARED, controlType: CONTROL_NONE },
  { alias: "机顶盒", type: VdeviceType.V_TYPE_TVBOX_INFRARED, controlType: CONTROL_NONE },
  { alias: "风扇", type: VdeviceType.V_TYPE_FAN_INFRARED, controlType: CONTROL_NONE },
  { alias: "自定义", type: VdeviceType.V_TYPE_CUSTOM_INFRARED, controlType: CONTROL_LEARNED },
] as const;
export const SOCKET_APPLIANCES = [HEATER, AIR_CONDITIONER] as const;
