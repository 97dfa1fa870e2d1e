import { DeviceType } from "#app/base/DeviceType";
import type { DeviceRecord, Id } from "#app/base/records";

/** Purposes of a button on a four-inch screen. */
export type KeyPurpose = "scene" | "device" | "electricityMeter" | "message" | "service" | "metering" | "report";

interface FourInchForm {
  /** In the order in which the user can select them. */
  purposes: readonly KeyPurpose[];
  /** Returns the maximum number of buttons on a screen. */
  limitOf(screenId: Id): number;
  /** Users can send it messages, which it shows. */
  takesMessages: boolean;
  /** When the user selects a button and loading fails, shows the error and allows a retry. */
  tellsFailure: boolean;
}

/** Id of the screen that all four-inch devices have. */
export const HOME_SCREEN = 0;

const PAGE = 6;

const screen: FourInchForm = {
  purposes: ["scene", "device", "message", "report"],
  limitOf: (screenId) => (Number(screenId) === HOME_SCREEN ? PAGE : 2 * PAGE),
  takesMessages: true,
  tellsFailure: true,
};

const forms: Record<string, FourInchForm> = {
  [DeviceType.TYPE_LCD_TOUCH_CONTROL_FOURINCH]: screen,
  [DeviceType.TYPE_GATEWAY_FOURINCH]: {
    purposes: ["scene", "device", "electricityMeter", "message", "metering", "report"],
    limitOf: () => PAGE,
    takesMessages: false,
    tellsFailure: false,
  },
};

export const fourInchTypes = Object.keys(forms);

export const fourInchProfile = ({ deviceType }: DeviceRecord): FourInchForm => forms[deviceType ?? ""] ?? screen;

/** Splits the buttons of a screen into its pages, of which there are at most two. */
export const fourInchPages = <T>(keys: readonly T[]): T[][] =>
  [keys.slice(0, PAGE), keys.slice(PAGE, 2 * PAGE)].filter((page, at) => at === 0 || page.length > 0);
