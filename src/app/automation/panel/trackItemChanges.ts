import type { Fields } from "#app/base/records";
import { trackChanges } from "../trackChanges";

/** Fields that determine what a button or screen does. They only make sense together. */
const FUNCTION_FIELDS = [
  "button_type",
  "button_mode",
  "button_ctrls",
  "button_deviceKey",
  "button_channel",
  "button_channel_2",
  "button_subtype",
  "scene_mode_ctrl_collection",
  "screen_deviceKey",
  "screen_vrv_slave_addr",
  "screen_vrv_slave_outdoor_addr",
];

/**
 * Returns the button or screen to send: the stored one with the changes of this phone, or the edited one if none is
 * stored. Call this once for each request, because the changes are then treated as sent.
 */
export type VersionToSend = (edited: Fields, stored: Fields | undefined) => Fields;

/** `trackChanges` for the editor of a button or screen. `opened` has the format in which the editor sends it. */
export function trackItemChanges(opened: Fields | undefined): VersionToSend {
  const changes = trackChanges(opened, { linked: [FUNCTION_FIELDS] });
  return (edited, stored) => {
    const version = stored ? changes.merge(edited, stored) : edited;
    changes.markSent(edited);
    return version;
  };
}
