/** Exactly 11 digits, the first of them 1. */
export const isPhoneNumber = (text: string): boolean => /^1[0-9]{10}$/.test(text);

const isEmail = (text: string): boolean => /^[A-Za-z0-9_.-]+@([A-Za-z0-9-]+\.)+[A-Za-z0-9]{2,}$/.test(text);

/** What the cloud calls an account name of this form. */
export function accountType(account: string): "wechat" | "email" | "username" {
  if (isPhoneNumber(account)) return "wechat";
  return isEmail(account) ? "email" : "username";
}
