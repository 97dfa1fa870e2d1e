import { appDeviceSn, typeCodeOf } from "#app/base/appDeviceSn";
import { DeviceType } from "#app/base/DeviceType";
import type { DeviceRecord } from "#app/base/records";

/** A panel or switch of keys that are touched. */
interface TouchForm {
  /** Its keys as they lie on the wall, two in a row; 0 is a free place. */
  places: readonly number[];
  /** It also switches lamps, on channels of its own. */
  isSwitch?: boolean;
  /** Its keys are lit whether or not they do anything. */
  isLit?: boolean;
}

const ONE = [1];
const TWO = [1, 2];
const FOUR = [1, 2, 3, 4];

const FORMS: Record<string, TouchForm> = {
  [DeviceType.TYPE_ONE_KEY_TOUCH_PANEL]: { places: ONE },
  [DeviceType.TYPE_TWO_KEY_TOUCH_PANEL]: { places: [1, 0, 0, 2] },
  [DeviceType.TYPE_THREE_KEY_TOUCH_PANEL]: { places: [1, 2, 0, 3] },
  [DeviceType.TYPE_FOUR_KEY_TOUCH_PANEL]: { places: FOUR },
  [DeviceType.TYPE_ONE_KEY_SAGACITY_TOUCH_PANEL]: { places: ONE, isLit: true },
  [DeviceType.TYPE_TWO_KEY_SAGACITY_TOUCH_PANEL]: { places: TWO, isLit: true },
  [DeviceType.TYPE_THREE_KEY_SAGACITY_TOUCH_PANEL]: { places: [1, 0, 3, 2], isLit: true },
  [DeviceType.TYPE_FOUR_KEY_SAGACITY_TOUCH_PANEL]: { places: FOUR, isLit: true },
  [DeviceType.TYPE_ONE_TOUCH_SWITCH_LAMP_CONTROL]: { places: ONE, isSwitch: true },
  [DeviceType.TYPE_TWO_TOUCH_SWITCH_LAMP_CONTROL]: { places: TWO, isSwitch: true },
  [DeviceType.TYPE_THREE_TOUCH_SWITCH_LAMP_CONTROL]: { places: [1, 3, 0, 2], isSwitch: true },
  [DeviceType.TYPE_ONE_TOUCH_SWITCH_SAGACITY_LAMP_CONTROL]: { places: ONE, isSwitch: true, isLit: true },
  [DeviceType.TYPE_TWO_TOUCH_SWITCH_SAGACITY_LAMP_CONTROL]: { places: TWO, isSwitch: true, isLit: true },
  [DeviceType.TYPE_THREE_TOUCH_SWITCH_SAGACITY_LAMP_CONTROL]: { places: [1, 0, 2, 3], isSwitch: true, isLit: true },
};

export const touchTypes = Object.keys(FORMS);
export const touchProfile = (type: string | undefined): TouchForm => FORMS[type ?? ""] ?? { places: ONE };

/** Whether the cloud can know more of its keys than the phone: of most plain panels it doesn't. */
export const isToldByCloud = ({ deviceType, sn }: DeviceRecord): boolean => {
  const { isSwitch, isLit } = touchProfile(deviceType);
  return Boolean(isSwitch || isLit) || appDeviceSn.SceneTouchPanelTypeCodeArray.has(typeCodeOf(sn));
};

interface SixKeyForm {
  /** What its keys can drive. */
  load: "light" | "curtains";
  bound: string;
  free: string;
}

const LIGHTS: SixKeyForm = { load: "light", bound: "light_on", free: "light_off" };

const SIX_KEYS: Record<string, SixKeyForm> = {
  [DeviceType.TYPE_SIX_LIGHT_KEY_TOUCH_PANEL]: LIGHTS,
  [DeviceType.TYPE_SIX_CURTAINS_KEY_TOUCH_PANEL]: { load: "curtains", bound: "curtains_on", free: "curtians_off" },
  [DeviceType.TYPE_SIX_ROLLER_KEY_TOUCH_PANEL]: { load: "curtains", bound: "roller_on", free: "roller_off" },
};

export const sixKeyTypes = Object.keys(SIX_KEYS);

/** A panel with six keys, two of which can be bound. */
export const sixKeyProfile = (type: string | undefined): SixKeyForm => SIX_KEYS[type ?? ""] ?? LIGHTS;
