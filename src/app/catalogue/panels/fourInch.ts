import { DeviceType } from "#app/base/DeviceType";
import type { DeviceRecord, Id } from "#app/base/records";

/** What a key of a four-inch screen can be made for. */
export type KeyPurpose = "scene" | "device" | "electricityMeter" | "message" | "service" | "metering" | "report";

interface FourInchForm {
  /** In the order in which they are offered. */
  purposes: readonly KeyPurpose[];
  /** How many keys a screen may have until no more can be added to it. */
  limitOf(screenId: Id): number;
  /** It shows messages that people write to it. */
  takesMessages: boolean;
  /** Where keys are chosen, a failed reading is told and can be repeated. */
  tellsFailure: boolean;
}

/** The screen that every four-inch device has. */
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

/** The keys of a screen as it shows them, page by page; there is no third page. */
export const fourInchPages = <T>(keys: readonly T[]): T[][] =>
  [keys.slice(0, PAGE), keys.slice(PAGE, 2 * PAGE)].filter((page, at) => at === 0 || page.length > 0);
