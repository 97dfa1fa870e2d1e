import type { SceneRecord } from "#app/base/records";
import { sameId } from "#app/base/sameId";
import { DelScene } from "#app/communication/requests/SceneRequests";
import { AppData } from "#app/model/AppData";
import type { PageProps } from "#app/navigation/screenRegistries";
import type { RecordStore } from "./RecordEditor";

export interface SceneEditorProps extends PageProps {
  /** The scene or linkage to edit. Omit to add a new one. */
  sceneData?: SceneRecord;
}

/** The model contains scenes and linkages in the same map. */
export const sceneStore: RecordStore<SceneRecord> = {
  records: () => AppData.sceneMap,
  newest: ({ sceneId }) => AppData.sceneMap.get(String(sceneId)),
  isSame: ({ alias, flag }, sent) => alias === sent["alias"] && sameId(flag, sent["flag"]),
  remove: DelScene,
};
