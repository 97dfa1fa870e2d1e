import type { Navigator } from "../../navigation/stack";
import type { KeyPlace } from "./keyForms";

type Place = Omit<KeyPlace, "form">;

const opening =
  <T extends object>(component: string) =>
  (navigator: Navigator, place: T): void =>
    navigator.push({ name: component, component, params: place });

/** Asks what a key does: run a scene, or report. */
export const openKeyKinds = opening<Place>("ChooseButtonTypePage");
/** A key that controls a device. */
export const openDeviceKey = opening<Place>("MultifunctionPanelScreenButtonEditPage");
/** A key that runs a scene of its own. */
export const openSceneKey = opening<KeyPlace>("ButtonAddEditScenePage");
/** A key that reports, so that linkages can start by it. */
export const openReportKey = opening<KeyPlace>("ButtonAddEditSceneReportPage");
