import type { HomeRecord } from "#app/base/records";
import type { Fail } from "#app/communication/rest/Fetch";
import type { Navigator } from "#app/navigation/stack";

export interface DeviceChoice<T extends HomeRecord = HomeRecord> {
  /** What there is to choose from, as the home stands. */
  offered(): T[];
  chosen: readonly T[];
  /** A tap on another one takes its place; else several can be chosen. */
  isSingle?: boolean;
  /** For a few devices: no rooms, and no filter. */
  isPlain?: boolean;
  /** For what isn't called a device: the title, what is said when there is none, and when none is chosen. */
  words?: { title: string; none: string; missing: string };
  /** Why this one can't join those that are chosen. */
  refusal?(next: T, chosen: readonly T[]): string | undefined;
  /** Gets what was chosen, in the order of the taps; never nothing. `isKept`: no tap chose it. The page closes next. */
  done?(chosen: T[], isKept?: boolean): void;
  /** Has it kept before the page closes. */
  save?(chosen: T[], ok: () => void, fail: Fail): void;
}

/** Lets the user choose among devices of the home. By its `name` other pages know what for. */
export const openDeviceChoice = <T extends HomeRecord>(
  navigator: Navigator,
  name: string,
  choice: DeviceChoice<T>,
): void => navigator.push({ name, component: "ChoiceDeviceView", params: choice });
