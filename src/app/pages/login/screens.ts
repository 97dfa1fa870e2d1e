import { pages, pageWork } from "../../navigation/registers";
import { logoutWork } from "./logoutWork";

pages.add({
  LoginPage: () => import("./LoginPage").then((module) => module.LoginPage),
  SMSLoginPage: () => import("./SMSLoginPage").then((module) => module.SMSLoginPage),
});
pageWork.set("SMSLoginPage", logoutWork);
