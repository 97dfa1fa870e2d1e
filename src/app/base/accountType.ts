/** Returns the cloud's type for an account name: a phone number has 11 digits and starts with 1. */
export function accountType(account: string): "wechat" | "email" | "username" {
  if (/^1[0-9]{10}$/.test(account)) return "wechat";
  return /^[A-Za-z0-9_.-]+@([A-Za-z0-9-]+\.)+[A-Za-z0-9]{2,}$/.test(account) ? "email" : "username";
}
