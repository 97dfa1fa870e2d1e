import type { Navigator } from "#app/navigation/stack";

export interface HouseEditorInputs {
  purpose?: "ViewAndExecute";
  houseLocation?: string;
}

export const openHouseEditor = (navigator: Navigator, inputs: HouseEditorInputs): void =>
  navigator.push({
    name: "HouseEditPage",
    component: "HouseEditPage",
    params: { purpose: "ViewAndExecute", ...inputs },
  });
