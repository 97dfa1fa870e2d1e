import type { Pictures } from "#app/base/attachInfo";
import { appText } from "#app/translation/appText";

/** Icons of a curtain that is open, closed or stopped halfway. */
export interface CurtainKind {
  /** Label on the pages for adding devices. `undefined` for a kind that new devices can't have. */
  label: string | undefined;
  on: string;
  off: string;
  stop: string;
}

const kind = (label: string | undefined, on: string, off = on, stop = on): CurtainKind => ({
  label: label && appText(label),
  on,
  off,
  stop,
});
const curtain = kind("开合帘", "d_on_curtain", "d_off_curtain", "d_stop_curtain");

/** Curtains, windows and doors that a motor can move. Devices and panel buttons store a number: the index here plus 1. */
export const CURTAIN_KINDS: readonly CurtainKind[] = [
  kind("卷帘", "d_on_shutters", "d_off_shutters"),
  curtain,
  kind("推窗器", "d_on_push_win"),
  kind("晾衣杆", "d_on_hanger"),
  kind(undefined, "d_on_curtain_baiye"),
  kind("蜂巢帘", "d_on_curtain_fengchao", "d_off_curtain_fengchao", "d_stop_curtain_fengchao"),
  kind("斑马帘", "d_on_curtain_banma", "d_off_curtain_banma", "d_stop_curtain_banma"),
  kind("天棚帘", "d_on_curtain_tianpeng", "d_off_curtain_tianpeng", "d_stop_curtain_tianpeng"),
  kind("开门器", "d_on_largedoor", "d_off_largrdoor", "d_pause_largedoor"),
];

/** A curtain with two tracks, each moved by its own motor. */
export const DOUBLE_CURTAIN = kind(undefined, "d_on_curtain_double", "d_off_curtain", "d_stop_curtain_double");

/** Returns the kind for a number. The default for unknown numbers is a curtain. */
export const curtainKind = (number: unknown): CurtainKind =>
  CURTAIN_KINDS[Number.parseInt(String(number), 10) - 1] ?? curtain;

export const rollingCurtainIcon = (number: unknown): string => curtainKind(number).on;
export const rollingCurtainOffIcon = (number: unknown): string => curtainKind(number).off;
export const rollingCurtainStopIcon = (number: unknown): string => curtainKind(number).stop;

export const curtainPictures = (number: unknown): Required<Pictures> => ({
  iconOnline: rollingCurtainIcon(number),
  iconOffline: rollingCurtainOffIcon(number),
  iconStateOn: rollingCurtainIcon(number),
  iconStateOff: rollingCurtainOffIcon(number),
  iconStateStop: rollingCurtainStopIcon(number),
});
