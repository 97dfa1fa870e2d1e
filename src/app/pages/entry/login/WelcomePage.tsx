import { useEffect, useState } from "react";
import { readSavedLogin, type SavedLogin } from "#app/model/savedAccounts";
import { type PageProps, pages } from "#app/navigation/screenRegistries";
import { LoginPage } from "./LoginPage";
import { SMSLoginPage } from "./SMSLoginPage";

interface WelcomeInputs {
  /** Read already, while the app's code came. */
  saved?: SavedLogin;
}

/** The first screen: white until the saved accounts tell which login to show in its place. */
export function WelcomePage({ navigator, route, saved: known }: PageProps & WelcomeInputs) {
  const [saved, setSaved] = useState(known);
  const newest = saved?.newest;
  useEffect(() => {
    if (!saved) void readSavedLogin().then(setSaved);
    // A saved account logs in by itself, as a rule: its home's code comes along with the login.
    else if (newest) pages.prepare("MainPage");
  }, [saved, newest]);
  if (!saved) return null;
  const Login = newest?.loginType === "userName" ? LoginPage : SMSLoginPage;
  return <Login navigator={navigator} route={route} saved={saved} />;
}
