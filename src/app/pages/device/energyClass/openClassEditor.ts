import { opener } from "#app/navigation/opener";

export interface ClassEditorInputs {
  /** The class to edit; empty for a new one. */
  chooseInfo: string;
  /** Told once the cloud has taken the change. */
  editBlock(): void;
}

export const openClassEditor = opener("EditClassManagePage");
