import type { RemoteKey } from "#app/automation/remote/keypads";
import { keyIconOf, type Layout } from "./layout";

const isArrow = (code: number): boolean => code >= 2 && code <= 6;

/** Returns the buttons in the grid of a custom remote, and whether it also has arrow buttons. */
export function gridKeysOf({ btnList, learnType }: Layout): { keys: RemoteKey[]; hasPad: boolean } {
  const all = btnList.map(({ name, img, keyCode }) => ({
    code: keyCode,
    label: name,
    ...(img !== undefined && { picture: keyIconOf(learnType, keyCode) }),
  }));
  if (learnType !== "TV" && learnType !== "TVBOX") return { keys: all, hasPad: false };
  const keys = all.filter(({ code }) => !isArrow(code));
  return { keys, hasPad: keys.length < all.length };
}
