import { opener } from "#app/navigation/opener";

export interface ClassEditorInputs {
  /** The class to edit, empty for a new one. */
  chooseInfo: string;
  /** Called when the request has succeeded or failed. */
  editBlock(): void;
}

export const openClassEditor = opener("EditClassManagePage");
