import { useEffect, useState } from "react";
import { isRecord, parseJson } from "../../base/parseJson";
import { Storage } from "../../model/Storage";
import { type PageProps, pages } from "../../navigation/registers";
import { prepareMqtt } from "../../platform/mqtt";

/** Fetches what comes after a login, so that nobody waits for code then. */
function prepareHome(): void {
  prepareMqtt();
  pages.prepare("MainPage");
  pages.prepare("HomePageView");
}

/** The first screen: white until the saved accounts tell which login to show in its place. */
export function WelcomePage({ navigator, route }: PageProps) {
  const [login, setLogin] = useState<string>();
  useEffect(() => {
    Storage.get("account", (text) => {
      const accounts = parseJson(text);
      const newest = Array.isArray(accounts) ? accounts.at(-1) : undefined;
      const page = isRecord(newest) && newest["loginType"] === "userName" ? "LoginPage" : "SMSLoginPage";
      setLogin(page);
      // A saved account logs in by itself, as a rule.
      if (newest) prepareHome();
      else pages.prepare(page).then(prepareHome);
    });
  }, []);
  if (!login) return null;
  const Login = pages.get(login);
  return <Login navigator={navigator} route={route} />;
}
