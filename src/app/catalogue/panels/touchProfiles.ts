import { appDeviceSn, typeCodeOf } from "#app/base/appDeviceSn";
import { DeviceType } from "#app/base/DeviceType";
import type { DeviceRecord } from "#app/base/records";

/** Properties of a touch panel or touch switch. */
interface TouchProfile {
  /** Layout of the buttons on the wall, two per row. 0 is an empty position. */
  places: readonly number[];
  /** Whether the device also switches lamps, on its own channels. */
  isSwitch?: boolean;
  /** Its buttons are always lit, even without an action. */
  isLit?: boolean;
}

const ONE = [1];
const TWO = [1, 2];
const FOUR = [1, 2, 3, 4];

const PROFILES: Record<string, TouchProfile> = {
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

export const touchTypes = Object.keys(PROFILES);
export const touchProfile = (type: string | undefined): TouchProfile => PROFILES[type ?? ""] ?? { places: ONE };

/**
 * Returns whether the panel's settings must be loaded from the cloud. For most plain panels the cloud has no more than
 * the phone.
 */
export const needsCloudConfig = ({ deviceType, sn }: DeviceRecord): boolean => {
  const { isSwitch, isLit } = touchProfile(deviceType);
  return Boolean(isSwitch || isLit) || appDeviceSn.SceneTouchPanelTypeCodeArray.has(typeCodeOf(sn));
};

interface SixKeyProfile {
  /** Kind of devices that its buttons can control. */
  load: "light" | "curtains";
  bound: string;
  free: string;
}

const LIGHTS: SixKeyProfile = { load: "light", bound: "light_on", free: "light_off" };

const SIX_KEYS: Record<string, SixKeyProfile> = {
  [DeviceType.TYPE_SIX_LIGHT_KEY_TOUCH_PANEL]: LIGHTS,
  [DeviceType.TYPE_SIX_CURTAINS_KEY_TOUCH_PANEL]: { load: "curtains", bound: "curtains_on", free: "curtians_off" },
  [DeviceType.TYPE_SIX_ROLLER_KEY_TOUCH_PANEL]: { load: "curtains", bound: "roller_on", free: "roller_off" },
};

export const sixKeyTypes = Object.keys(SIX_KEYS);

/** Returns the properties of a panel with six buttons, two of which can be bound to a device. */
export const sixKeyProfile = (type: string | undefined): SixKeyProfile => SIX_KEYS[type ?? ""] ?? LIGHTS;
