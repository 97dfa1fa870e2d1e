import type { AttachInfo } from "#app/base/attachInfo";
import type { HomeRecord } from "#app/base/records";
import { stateOf } from "#app/model/stateInfo";
import { commandTarget, isVirtual } from "../commandTarget";
import { LAMP_KIND } from "../loadKinds";

interface KeyLook {
  icon?(record: HomeRecord): number;
  subtype?(record: HomeRecord): number;
}

/** Returns the load kind whose icon a button shows: the channel's, otherwise the device's. Defaults to a lamp. */
export const keyLoadKind = (record: HomeRecord): number =>
  Number(isVirtual(record) ? record.vDeviceIcon : stateOf(record).function["rollingCurtain"]) || LAMP_KIND;

/** Returns how a panel's button is bound to a device of this kind. */
export const panelKeyBinding = (button_type: number, { icon, subtype }: KeyLook = {}): AttachInfo["touchControl"] => ({
  getDeviceInfo: (record) => ({
    button_type,
    selectedDevice: {
      button_deviceKey: commandTarget(record).deviceKey,
      button_channel: isVirtual(record) ? record.channel : 1,
      ...(icon && { icon_id: icon(record) }),
    },
    ...(subtype && { button_subtype: subtype(record) }),
  }),
});
