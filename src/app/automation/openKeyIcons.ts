import { opener } from "#app/navigation/opener";

export interface KeyIconChoice {
  /** In the order in which they are shown, with the words under them. */
  imageArray: readonly string[];
  imageText: readonly string[];
  /** The place of the one that is chosen. */
  selectedIndex: number;
  /** Gets the place of another one. */
  callBack(place: number): void;
}

/** Lets the user choose the picture of a key or screen; a tap is the choice. */
export const openKeyIcons = opener("ImageSelectPageFourInch");
