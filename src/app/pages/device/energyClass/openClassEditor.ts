import type { Navigator } from "#app/navigation/stack";

export interface ClassEditorInputs {
  /** The class to edit; empty for a new one. */
  chooseInfo: string;
  /** Told once the cloud has taken the change. */
  editBlock(): void;
}

export const openClassEditor = (navigator: Navigator, inputs: ClassEditorInputs): void =>
  navigator.push({ name: "EditClassManagePage", component: "EditClassManagePage", params: inputs });
