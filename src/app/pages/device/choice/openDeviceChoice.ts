import type { HomeRecord } from "#app/base/records";
import type { Fail } from "#app/communication/rest/Fetch";
import type { Navigator } from "#app/navigation/stack";

export interface DeviceChoiceInputs<T extends HomeRecord = HomeRecord> {
  /** Returns the devices to choose from, called on every render. */
  offered(): T[];
  selected: readonly T[];
  /** Selecting another device replaces the selected one. By default several can be selected. */
  isSingle?: boolean;
  /** For a few devices: no rooms and no filter. */
  isPlain?: boolean;
  /**
   * Texts for things that aren't called devices: the title, the text for an empty list, and the toast if nothing is
   * selected.
   */
  texts?: { title: string; none: string; missing: string };
  /** Returns why `next` can't be added to the selected devices, `undefined` if it can. */
  findError?(next: T, chosen: readonly T[]): string | undefined;
  /**
   * Called with the selected devices in the order of the taps, at least one. `isKept`: the user hasn't changed the
   * selection. The page closes afterwards.
   */
  done?(chosen: T[], isKept?: boolean): void;
  /** Saves the selected devices before the page closes. */
  save?(chosen: T[], ok: () => void, fail: Fail): void;
}

/** Opens a page for selecting devices of the home. Other pages recognize its purpose by its `name`. */
export const openDeviceChoice = <T extends HomeRecord>(
  navigator: Navigator,
  name: string,
  choice: DeviceChoiceInputs<T>,
): void => navigator.push({ name, component: "ChoiceDeviceView", params: choice });
