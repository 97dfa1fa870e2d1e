import { opener } from "#app/navigation/opener";
import type { Navigator } from "#app/navigation/stack";
import type { KeyOrderInputs } from "#app/pages/panels/screens/openScreens";
import type { PresetKey } from "./presetKeys";

/** A screen of a panel. */
export type ScreenPlace = KeyOrderInputs;

/** Opens the page for selecting the purpose of a new button. */
export const openKeyPurposes = opener("AddBtnSelectType");

/** Returns a function that opens the page for a new button of this fixed kind. */
export const presetKeyOpener =
  (kind: PresetKey) =>
  (navigator: Navigator, place: ScreenPlace): void =>
    navigator.push({ name: "ButtonAddReadyKey", component: "ButtonAddReadyKey", params: { ...place, kind } });

/** Opens the page for a new button that shows a meter. */
export const openMeterKey = opener("ButtonAddElectricityMeter");
