import type { RemoteKey } from "#app/automation/remote/keypads";
import { type Layout, pictureOf } from "./layout";

const isArrow = (code: number): boolean => code >= 2 && code <= 6;

/** What stands in the grid of an own remote, and whether it has arrows as well. */
export function drawnKeys({ btnList, learnType }: Layout): { keys: RemoteKey[]; hasPad: boolean } {
  const all = btnList.map(({ name, img, keyCode }) => ({
    code: keyCode,
    label: name,
    ...(img !== undefined && { picture: pictureOf(learnType, keyCode) }),
  }));
  if (learnType !== "TV" && learnType !== "TVBOX") return { keys: all, hasPad: false };
  const keys = all.filter(({ code }) => !isArrow(code));
  return { keys, hasPad: keys.length < all.length };
}
