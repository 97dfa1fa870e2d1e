import { opener } from "#app/navigation/opener";

export interface KeyIconChoiceInputs {
  /** Icon names in display order, and the labels below the icons. */
  imageArray: readonly string[];
  imageText: readonly string[];
  /** Index of the selected icon. */
  selectedIndex: number;
  /** Called with the index of the new icon. */
  callBack(index: number): void;
}

/** Opens the icon selection for a button or screen. There is no save button: a tap selects the icon. */
export const openKeyIcons = opener("ImageSelectPageFourInch");
