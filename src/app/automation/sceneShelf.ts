import type { SceneRecord } from "../base/records";
import { sameId } from "../base/sameId";
import { DelScene } from "../communication/requests/SceneRequests";
import { AppData } from "../model/AppData";
import type { PageProps } from "../navigation/registers";
import type { Shelf } from "./RecordEditor";

export interface SceneEditorProps extends PageProps {
  /** The scene or the linkage to edit; without it a new one is made. */
  sceneData?: SceneRecord;
}

/** Scenes and linkages are kept together. */
export const sceneShelf: Shelf<SceneRecord> = {
  records: () => AppData.sceneMap,
  newest: ({ sceneId }) => AppData.sceneMap.get(String(sceneId)),
  isSame: ({ alias, flag }, sent) => alias === sent["alias"] && sameId(flag, sent["flag"]),
  remove: DelScene,
};
