/** Exactly 11 digits, the first of them 1. */
export const isPhoneNumber = (text: string): boolean => /^1[0-9]{10}$/.test(text);

/** Such a number that a mobile phone can have. */
export const isMobileNumber = (text: string): boolean => /^1[3-9][0-9]{9}$/.test(text);

const isEmail = (text: string): boolean => /^[A-Za-z0-9_.-]+@([A-Za-z0-9-]+\.)+[A-Za-z0-9]{2,}$/.test(text);

/** What the cloud calls an account name of this form. */
export function accountType(account: string): "wechat" | "email" | "username" {
  if (isPhoneNumber(account)) return "wechat";
  return isEmail(account) ? "email" : "username";
}

/** 6 to 14 letters and digits, at least one of each. */
export const isUserName = (text: string): boolean => /^(?=.*[A-Za-z])(?=.*[0-9])[A-Za-z0-9]{6,14}$/.test(text);

/** 6 to 20 printable ASCII characters, without the blank and the signs "[", "\" and "]". */
export const isPassword = (text: string): boolean => /^[!-Z^-~]{6,20}$/.test(text);
