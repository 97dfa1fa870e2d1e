import type { Fields, Id } from "./records";

export interface Option<T extends Id = Id> {
  id: T;
  title: string;
}

/** A value that a dialog asks for in a field. */
export interface DialogField {
  /** Its name among the values that the dialog starts with and gives. */
  key: string;
  /** Beside the field; the only field of a dialog may go without. */
  label?: string;
  /** Behind the field, in a dialog of limits. */
  unit?: string;
  placeholder?: string;
  /** What the entry means; nothing when it is refused. */
  read(text: string): unknown;
  /** What is told of a refused entry. */
  fault: string;
  /** In bytes, 8 when absent. */
  maxLength?: number;
  /** The one for numbers when absent; a minus sign needs the ordinary one. */
  keyboard?: "default" | "numeric";
  /** Stands in for a value that is missing or 0. */
  standard?: number;
}

/** What a dialog asks for, and how it refuses. */
export interface DialogForm {
  title: string;
  fields: readonly DialogField[];
  /** Signs that no number may hold, and what is told of them before any other fault. */
  unfit?: { signs: RegExp; fault: string };
  /** What is wrong with values that are right each by itself. */
  check?(values: Fields): string | undefined;
  /** Which refusals close the dialog; after the others the entry can be mended. */
  closesAt?: "unfit" | "fault";
  /** For something new, whose fields are empty at first: what is told when the last of them were left out. */
  untouched?: string;
  /** One of several, to be chosen below the fields. */
  choice?: { key: string; label: string; options: readonly Option[] };
}

/** A few numbers that a device keeps among its settings. */
export interface NumberSettings extends DialogForm {
  /** Written along with them. */
  along?: Fields;
  /** Tells other views that they have changed. */
  event?: "commonVrvConfig";
}
