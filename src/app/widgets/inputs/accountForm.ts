import { accountType } from "#app/base/accountType";

/** Exactly 11 digits, the first of them 1. */
export const isPhoneNumber = (text: string): boolean => accountType(text) === "wechat";

/** Whether this can be the number of a mobile phone. */
export const isMobileNumber = (text: string): boolean => /^1[3-9][0-9]{9}$/.test(text);

/** 6 to 14 letters and digits, at least one of each. */
export const isUserName = (text: string): boolean => /^(?=.*[A-Za-z])(?=.*[0-9])[A-Za-z0-9]{6,14}$/.test(text);

/** 6 to 20 printable ASCII characters, except for blanks and the characters "[", "\" and "]". */
export const isPassword = (text: string): boolean => /^[!-Z^-~]{6,20}$/.test(text);
