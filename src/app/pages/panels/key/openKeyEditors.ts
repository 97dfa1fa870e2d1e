import type { KeyPlace } from "#app/automation/panel/keyForms";
import type { Navigator } from "#app/navigation/stack";

export interface KeyKinds extends KeyPlace {
  /** Once the key is saved, there is nothing more to choose. */
  isPassing?: boolean;
}

/** Asks what a key does: run a scene, or report. */
export const openKeyKinds = (navigator: Navigator, place: KeyKinds): void =>
  navigator.push({ name: "ChooseButtonTypePage", component: "ChooseButtonTypePage", params: place });

/** A key that runs a scene of its own. */
export const openSceneKey = (navigator: Navigator, place: KeyPlace): void =>
  navigator.push({ name: "ButtonAddEditScenePage", component: "ButtonAddEditScenePage", params: place });

/** A key that reports, so that linkages can start by it. */
export const openReportKey = (navigator: Navigator, place: KeyPlace): void =>
  navigator.push({ name: "ButtonAddEditSceneReportPage", component: "ButtonAddEditSceneReportPage", params: place });
