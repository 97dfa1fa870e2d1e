import type { Pictures } from "../base/attachInfo";
import { appText } from "../translation/appText";

interface CurtainKind {
  /** As the add pages offer it; one kind is offered by none. */
  label?: string;
  on: string;
  off: string;
  stop: string;
}

const kind = (on: string, off = on, stop = on): CurtainKind => ({ on, off, stop });
const curtain = kind("d_on_curtain", "d_off_curtain", "d_stop_curtain");

/** What a curtain motor may move. Devices and panel keys keep the kind as a number: its place here, counted from 1. */
export const CURTAIN_KINDS: readonly CurtainKind[] = [
  { label: appText("卷帘"), ...kind("d_on_shutters", "d_off_shutters") },
  { label: appText("开合帘"), ...curtain },
  { label: appText("推窗器"), ...kind("d_on_push_win") },
  { label: appText("晾衣杆"), ...kind("d_on_hanger") },
  kind("d_on_curtain_baiye"),
  {
    label: appText("蜂巢帘"),
    ...kind("d_on_curtain_fengchao", "d_off_curtain_fengchao", "d_stop_curtain_fengchao"),
  },
  { label: appText("斑马帘"), ...kind("d_on_curtain_banma", "d_off_curtain_banma", "d_stop_curtain_banma") },
  {
    label: appText("天棚帘"),
    ...kind("d_on_curtain_tianpeng", "d_off_curtain_tianpeng", "d_stop_curtain_tianpeng"),
  },
  { label: appText("开门器"), ...kind("d_on_largedoor", "d_off_largrdoor", "d_pause_largedoor") },
];

/** Any number that names no kind stands for a curtain. */
const kindOf = (number: unknown): CurtainKind => CURTAIN_KINDS[Number.parseInt(String(number), 10) - 1] ?? curtain;

export const rollingCurtainIcon = (number: unknown): string => kindOf(number).on;
export const rollingCurtainOffIcon = (number: unknown): string => kindOf(number).off;
export const rollingCurtainStopIcon = (number: unknown): string => kindOf(number).stop;

export const curtainPictures = (number: unknown): Required<Pictures> => ({
  iconOnline: rollingCurtainIcon(number),
  iconOffline: rollingCurtainOffIcon(number),
  iconStateOn: rollingCurtainIcon(number),
  iconStateOff: rollingCurtainOffIcon(number),
  iconStateStop: rollingCurtainStopIcon(number),
});
