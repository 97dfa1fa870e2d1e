import type { Pictures } from "#app/base/attachInfo";
import { appText } from "#app/translation/appText";

interface LoadKind {
  label: string;
  on: string;
  off: string;
}

const load = (label: string, on: string, off = on): LoadKind => ({ label: appText(label), on, off });
const lamp = load("灯光", "switch_on", "switch_off");

/**
 * Kinds of load that a channel can switch. Devices, channels and panel buttons store the kind as a number: its index
 * here plus 1.
 */
export const LOAD_KINDS: readonly LoadKind[] = [
  load("开关", "switch"),
  load("插座", "socket"),
  load("地暖", "d_on_floor_heating_centralized_controller_vr"),
  lamp,
  load("排气扇", "exhaustFan"),
  load("风扇", "v_on_fan"),
  load("空气净化器", "cleaner"),
  load("空调", "v_on_air"),
  load("电视", "v_on_tv"),
  load("机顶盒", "v_on_box"),
  load("投影仪", "v_on_projector"),
  load("电饭煲", "cooker"),
  load("冰箱", "ice"),
  load("热水器", "heater"),
  load("洗衣机", "washing"),
];

/** Number of the lamp, which is the default for unknown numbers. */
export const LAMP_KIND = 4;

const kindOf = (kind: unknown): LoadKind => LOAD_KINDS[Number(kind) - 1] ?? lamp;

export const switchIcon = (kind: unknown): string => kindOf(kind).on;
export const switchStateOffIcon = (kind: unknown): string => kindOf(kind).off;
/** Returns the icon for a channel's own icon number. */
export const vDeviceIcon = switchIcon;

/** Returns the icons of a kind of load for all states. */
export const picturesOfLoad = (kind: unknown): Required<Pictures> => ({
  iconOnline: switchIcon(kind),
  iconOffline: switchStateOffIcon(kind),
  iconStateOn: switchIcon(kind),
  iconStateOff: switchStateOffIcon(kind),
  iconStateStop: switchIcon(kind),
});
