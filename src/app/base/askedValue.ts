/** A value that a dialog asks for in a field. */
export interface AskedValue {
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
export interface ValueForm {
  title: string;
  fields: readonly AskedValue[];
  /** What is told of a decimal point, in place of the field's fault. */
  pointFault?: string;
  /** Which refusals close the dialog; after the others the entry can be mended. */
  closesAt?: "point" | "fault";
}
