import { opener } from "#app/navigation/opener";

/** A key of an adapter, and which press of it. */
export interface AdapterPlace {
  deviceKey: string;
  screenId: number;
  buttonId: number;
}

/** Asks what a key does at this press. */
export const openAdapterKey = opener("AddBtnSelectTypePanelAdapter");
