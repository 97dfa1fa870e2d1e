import type { KeyPlace } from "#app/automation/panel/keyOperations";
import { opener } from "#app/navigation/opener";

export interface KeyKinds extends KeyPlace {
  /** Once the key is saved, there is nothing more to choose. */
  isPassing?: boolean;
}

/** Asks what a key does: run a scene, or report. */
export const openKeyKinds = opener("ChooseButtonTypePage");

/** A key that runs a scene of its own. */
export const openSceneKey = opener("ButtonAddEditScenePage");

/** A key that reports, so that linkages can start by it. */
export const openReportKey = opener("ButtonAddEditSceneReportPage");
