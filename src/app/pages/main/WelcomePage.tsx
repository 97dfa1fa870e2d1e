import { useEffect, useState } from "react";
import { Storage } from "../../model/Storage";
import { parseAccounts } from "../../model/savedAccounts";
import { openDataBase } from "../../model/sqlCache";
import { type PageProps, pages } from "../../navigation/registers";
import { prepareMqtt } from "../../platform/mqtt";

/** The first screen: white until the saved accounts tell which login to show in its place. */
export function WelcomePage({ navigator, route }: PageProps) {
  const [login, setLogin] = useState<string>();
  useEffect(() => {
    Storage.get("account", (text) => {
      const newest = parseAccounts(text).at(-1);
      setLogin(newest?.loginType === "userName" ? "LoginPage" : "SMSLoginPage");
      // A saved account logs in by itself, as a rule: what the home needs comes along with the login.
      if (newest) {
        pages.prepare("MainPage");
        prepareMqtt();
        openDataBase();
      }
    });
  }, []);
  if (!login) return null;
  const Login = pages.get(login);
  return <Login navigator={navigator} route={route} />;
}
