import { opener } from "#app/navigation/opener";
import type { Navigator } from "#app/navigation/stack";
import type { KeyOrder } from "#app/pages/panels/screens/openScreens";
import type { ReadyKey } from "./presetKeys";

/** A screen of a panel. */
export type ScreenPlace = KeyOrder;

/** What a new key of a screen shall be for. */
export const openKeyPurposes = opener("AddBtnSelectType");

/** A new key whose kind says all but its screen. */
export const openReadyKey =
  (kind: ReadyKey) =>
  (navigator: Navigator, place: ScreenPlace): void =>
    navigator.push({ name: "ButtonAddReadyKey", component: "ButtonAddReadyKey", params: { ...place, kind } });

/** A new key that shows a meter. */
export const openMeterKey = opener("ButtonAddElectricityMeter");
