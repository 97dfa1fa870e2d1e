import type { KeyPlace } from "#app/automation/panel/keyOperations";
import { opener } from "#app/navigation/opener";

/** Inputs of the page for selecting what a button does. */
export interface KeyKindsInputs extends KeyPlace {
  /** Closes this page once the button is saved. */
  closesAfterSave?: boolean;
}

/** Opens the page for selecting what a button does: run a scene, or report. */
export const openKeyKinds = opener("ChooseButtonTypePage");

/** Opens the editor for a button that runs its own scene. */
export const openSceneKey = opener("ButtonAddEditScenePage");

/** Opens the editor for a button that reports, so that it can trigger linkages. */
export const openReportKey = opener("ButtonAddEditSceneReportPage");
