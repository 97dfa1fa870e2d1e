import type { Navigator } from "#app/navigation/stack";

/** A key of an adapter, and which press of it. */
export interface AdapterPlace {
  deviceKey: string;
  screenId: number;
  buttonId: number;
}

/** Asks what a key does at this press. */
export const openAdapterKey = (navigator: Navigator, place: AdapterPlace): void =>
  navigator.push({ name: "AddBtnSelectTypePanelAdapter", component: "AddBtnSelectTypePanelAdapter", params: place });
