import type { Fields } from "../base/records";
import type { SceneListItem } from "./editorItem";

/** What can start a zone's alarm. Of a device with several inputs there is one item. */
export interface SensorItem extends SceneListItem {
  /** The chosen inputs or states of such a device, in the order of the taps; each becomes an entry of its own. */
  selectedChanelList?: Fields[];
}
