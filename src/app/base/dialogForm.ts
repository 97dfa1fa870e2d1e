import type { Fields, Id } from "./records";

export interface Option<T extends Id = Id> {
  id: T;
  title: string;
}

/** An input field of a dialog. */
export interface DialogField {
  /** Key of the value, in the dialog's initial values and in its result. */
  key: string;
  /** Text next to the field. Optional if the dialog has only one field. */
  label?: string;
  /** Unit after the field, in a dialog for limits. */
  unit?: string;
  placeholder?: string;
  /** Parses the input. Returns `undefined` if it isn't valid. */
  read(text: string): unknown;
  /** Error message for input that isn't valid. */
  error: string;
  /** In bytes. Defaults to 8. */
  maxLength?: number;
  /** Defaults to "numeric". Negative numbers need "default", because the numeric keyboard has no minus sign. */
  keyboard?: "default" | "numeric";
  /** Shown if the value is missing or 0. */
  standard?: number;
}

/** The fields of a dialog, and how it validates them. */
export interface DialogForm {
  title: string;
  fields: readonly DialogField[];
  /** Characters not allowed in numeric fields, with their error message. Checked before all other errors. */
  forbidden?: { pattern: RegExp; error: string };
  /**
   * Validates the values together, after each one alone. Returns an error message, or `undefined` if they are valid.
   */
  check?(values: Fields): string | undefined;
  /**
   * Which errors close the dialog: "forbidden" characters only, or all. By default it stays open, so that the user can
   * correct the input.
   */
  closesAt?: "forbidden" | "error";
  /** Error message if the last fields were left empty. Set it for a new item, whose fields are empty at first. */
  untouchedError?: string;
  /** Radio buttons below the fields. */
  choice?: { key: string; label: string; options: readonly Option[] };
}

/** Dialog for a few numbers in a device's settings. */
export interface NumberSettings extends DialogForm {
  /** Additional fields to write with the numbers. */
  extraFields?: Fields;
  /** Event to emit after the numbers have changed, for other views. */
  event?: "commonVrvConfig";
}
