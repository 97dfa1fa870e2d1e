import type { Fields } from "#app/base/records";
import { appText } from "#app/translation/appText";
import { SceneDeviceLinkDecode, toKeyActions } from "../SceneFormatUtil";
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
 * Returns a stored item as its editor sends it without changes. The stored actions may have another format, and contain
 * deleted devices.
 */
const asUnchanged = ({ scene_mode_ctrl_collection: actions, ...item }: Fields): Fields => ({
  ...item,
  ...(actions && { scene_mode_ctrl_collection: toKeyActions(SceneDeviceLinkDecode(actions)) }),
});

/**
 * Returns the button or screen to send: the stored one with the changes of this phone, or the edited one if none is
 * stored. Call this once for each request, because the changes are then treated as sent. If another phone has changed the
 * same settings, the first call returns an error message, and the next one replaces them.
 */
export type VersionToSend = (edited: Fields, stored: Fields | undefined) => Fields | string;

/** `trackChanges` for the editor of a button or screen. Except for actions, `opened` has the format that is sent. */
export function trackItemChanges(opened: Fields | undefined): VersionToSend {
  const changes = trackChanges(opened, { linked: [FUNCTION_FIELDS] });
  /** The other phone's version that the user may replace. */
  let replaceable: string | undefined;
  return (edited, stored) => {
    let isReplacing = false;
    const onReplace = () => {
      isReplacing = true;
    };
    const version = stored ? changes.merge(edited, asUnchanged(stored), asUnchanged, onReplace) : edited;
    const found = JSON.stringify(stored);
    if (isReplacing && found !== replaceable) {
      replaceable = found;
      return appText("已在其他手机上修改，再次保存将覆盖");
    }
    changes.markSent(edited);
    return version;
  };
}
