import { opener } from "#app/navigation/opener";

/** A button of an adapter, and whether it is for a short or a long press. */
export interface AdapterKeyPlace {
  deviceKey: string;
  screenId: number;
  buttonId: number;
}

/** Opens the page for selecting what a button does. */
export const openAdapterKey = opener("AddBtnSelectTypePanelAdapter");
