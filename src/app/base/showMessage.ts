import { emit } from "./events";

/** Shows a dialog above any page until the user closes it. For texts that are too long or too important for a toast. */
export const showMessage = (text: string): void => emit("messageDialog", text);
