import { pages, pageWork } from "../../navigation/registers";
import { logoutWork } from "./logoutWork";

pages.add({
  LoginPage: () => import("./LoginPage").then((module) => module.LoginPage),
  SMSLoginPage: () => import("./SMSLoginPage").then((module) => module.SMSLoginPage),
  RegisterPage: () => import("./RegisterPage").then((module) => module.RegisterPage),
  RegisterPageVerrifyCodeLogin: () =>
    import("./RegisterPageVerrifyCodeLogin").then((module) => module.RegisterPageVerrifyCodeLogin),
  NewPasswordPage: () => import("./NewPasswordPage").then((module) => module.NewPasswordPage),
  RegisterSucess: () => import("./RegisterSucess").then((module) => module.RegisterSucess),
  Register: () => import("./AccountWebPage").then((module) => module.AccountWebPage),
  ForgetPassword: () => import("./AccountWebPage").then((module) => module.AccountWebPage),
});
pageWork.set("SMSLoginPage", logoutWork);
