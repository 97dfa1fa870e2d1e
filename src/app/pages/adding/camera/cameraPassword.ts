/** Enough to be tried. */
export const hasPasswordLength = ({ length }: string): boolean => length >= 8 && length <= 32;

/** Digits together with letters or symbols, nothing that a keyboard has to be switched for. */
export const isCameraPassword = (text: string): boolean => /^(?=.*\d)(?=.*\D)[!-~]+$/.test(text);
