import { useEffect, useState } from "react";
import { isRecord, parseJson } from "../../base/parseJson";
import { Storage } from "../../model/Storage";
import { type PageProps, pages } from "../../navigation/registers";
import { prepareMqtt } from "../../platform/mqtt";

/** The first screen: white until the saved accounts tell which login to show in its place. */
export function WelcomePage({ navigator, route }: PageProps) {
  const [login, setLogin] = useState<string>();
  useEffect(() => {
    Storage.get("account", (text) => {
      const accounts = parseJson(text);
      const newest = Array.isArray(accounts) ? accounts.at(-1) : undefined;
      setLogin(isRecord(newest) && newest["loginType"] === "userName" ? "LoginPage" : "SMSLoginPage");
      // A saved account logs in by itself, as a rule: the home's code comes along with the login's.
      if (newest) {
        pages.prepare("MainPage");
        prepareMqtt();
      }
    });
  }, []);
  if (!login) return null;
  const Login = pages.get(login);
  return <Login navigator={navigator} route={route} />;
}
