import { closeJPushAction } from "#app/communication/requests/pushRegistration";
import { AppData } from "#app/model/AppData";
import { lastLogin } from "#app/model/lastLogin";
import { _saveAutoLogin, emptySecret, readSavedLogin } from "#app/model/savedAccounts";
import type { PageEffect } from "#app/navigation/stack";
import type { Logout } from "./openLogin";

/**
 * Cleans up after a logout, which always opens `SMSLoginPage`. Not part of that screen, whose code may still be loading
 * when it is replaced.
 */
export const logoutEffects: PageEffect = (navigator, route) => {
  let isOnTop = true;
  const stop = () => {
    isOnTop = false;
  };
  const logout: Logout | undefined = route.data;
  if (!logout) return stop;
  if (!logout.isQuit && logout.passwordChanged) AppData.password = "";
  // First, because the user may close the app immediately: its next start would log in again.
  _saveAutoLogin(false);
  lastLogin.delete();
  void readSavedLogin().then(({ newest }) => {
    if (newest) emptySecret(newest.userName);
    if (newest?.loginType !== "userName") closeJPushAction("SMSPage");
    else if (isOnTop) navigator.replace({ name: "LoginPage", component: "LoginPage" });
  });
  return stop;
};
