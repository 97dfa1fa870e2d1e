import { useEffect, useState } from "react";
import { readSavedLogin, type SavedLogins } from "#app/model/savedAccounts";
import { type PageProps, pages } from "#app/navigation/screenRegistries";
import { LoginPage } from "./LoginPage";
import { SMSLoginPage } from "./SMSLoginPage";

interface WelcomeInputs {
  /** The saved login, if it was read while the app's code was loading. */
  saved?: SavedLogins;
}

/** The first screen. Stays white until the saved accounts were read, which determine the login page to show. */
export function WelcomePage({ navigator, route, saved: known }: PageProps & WelcomeInputs) {
  const [saved, setSaved] = useState(known);
  const newest = saved?.newest;
  useEffect(() => {
    if (!saved) void readSavedLogin().then(setSaved);
    // A saved account usually logs in automatically, so preload the code of its home.
    else if (newest) pages.prepare("MainPage");
  }, [saved, newest]);
  if (!saved) return null;
  const Login = newest?.loginType === "userName" ? LoginPage : SMSLoginPage;
  return <Login navigator={navigator} route={route} saved={saved} />;
}
