import { DeviceType } from "#app/base/DeviceType";
import type { DeviceRecord, Id } from "#app/base/records";

/** Purposes of a button on a four-inch screen. */
export type KeyPurpose = "scene" | "device" | "electricityMeter" | "message" | "service" | "metering" | "report";

interface FourInchProfile {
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

const BUTTONS_PER_PAGE = 6;

const screen: FourInchProfile = {
  purposes: ["scene", "device", "message", "report"],
  limitOf: (screenId) => (Number(screenId) === HOME_SCREEN ? BUTTONS_PER_PAGE : 2 * BUTTONS_PER_PAGE),
  takesMessages: true,
  tellsFailure: true,
};

const profiles: Record<string, FourInchProfile> = {
  [DeviceType.TYPE_LCD_TOUCH_CONTROL_FOURINCH]: screen,
  [DeviceType.TYPE_GATEWAY_FOURINCH]: {
    purposes: ["scene", "device", "electricityMeter", "message", "metering", "report"],
    limitOf: () => BUTTONS_PER_PAGE,
    takesMessages: false,
    tellsFailure: false,
  },
};

export const fourInchTypes = Object.keys(profiles);

export const fourInchProfile = ({ deviceType }: DeviceRecord): FourInchProfile => profiles[deviceType ?? ""] ?? screen;

/** Splits the buttons of a screen into its pages, of which there are at most two. */
export const fourInchPages = <T>(keys: readonly T[]): T[][] =>
  [keys.slice(0, BUTTONS_PER_PAGE), keys.slice(BUTTONS_PER_PAGE, 2 * BUTTONS_PER_PAGE)].filter(
    (page, index) => index === 0 || page.length > 0,
  );
