import { emit } from "./events";

/** Has the user read what is too long or too important for a toast: it stays until they close it, whatever page is open. */
export const showMessage = (text: string): void => emit("told", text);
