/** Whether the length is valid. Until then the button is disabled. */
export const hasPasswordLength = ({ length }: string): boolean => length >= 8 && length <= 32;

/** Whether a text has digits and letters or symbols, but only ASCII ones, which need no other keyboard. */
export const isCameraPassword = (text: string): boolean => /^(?=.*\d)(?=.*\D)[!-~]+$/.test(text);
