import type { KeyPlace } from "../../automation/panel/keyForms";
import type { Navigator } from "../../navigation/stack";

/** A key that runs a scene of its own. */
export const openSceneKey = (navigator: Navigator, place: KeyPlace): void =>
  navigator.push({ name: "ButtonAddEditScenePage", component: "ButtonAddEditScenePage", params: place });

/** A key that reports, so that linkages can start by it. */
export const openReportKey = (navigator: Navigator, place: KeyPlace): void =>
  navigator.push({ name: "ButtonAddEditSceneReportPage", component: "ButtonAddEditSceneReportPage", params: place });
