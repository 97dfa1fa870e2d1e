import { pageEffects, pages } from "#app/navigation/screenRegistries";
import { LoginPage } from "./LoginPage";
import { logoutEffects } from "./logoutEffects";
import { SMSLoginPage } from "./SMSLoginPage";
import { WelcomePage } from "./WelcomePage";

const screens = {
  WelcomePage: async () => WelcomePage,
  LoginPage: async () => LoginPage,
  SMSLoginPage: async () => SMSLoginPage,
  RegisterPage: () => import("./RegisterPage").then((module) => module.RegisterPage),
  RegisterPageVerrifyCodeLogin: () =>
    import("./RegisterPageVerrifyCodeLogin").then((module) => module.RegisterPageVerrifyCodeLogin),
  NewPasswordPage: () => import("./NewPasswordPage").then((module) => module.NewPasswordPage),
  RegisterSucess: () => import("./RegisterSucess").then((module) => module.RegisterSucess),
  Register: () => import("./AccountWebPage").then((module) => module.AccountWebPage),
  ForgetPassword: () => import("./AccountWebPage").then((module) => module.AccountWebPage),
};
pages.add(screens);
pageEffects.set("SMSLoginPage", logoutEffects);

declare module "#app/navigation/PageInputs" {
  interface PageInputs extends InputsOf<typeof screens> {}
}
