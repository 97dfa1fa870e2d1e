import { pages } from "#app/navigation/screenRegistries";

const screens = {
  ChangeAccount: () => import("./ChangeAccount").then((module) => module.ChangeAccount),
  ChangeUserName: () => import("./ChangeUserName").then((module) => module.ChangeUserName),
  ChangePasswordPage: () => import("./ChangePasswordPage").then((module) => module.ChangePasswordPage),
  BindCellphoneNumber: () => import("./BindCellphoneNumber").then((module) => module.BindCellphoneNumber),
  ChangeCellphoneNumber: () => import("./ChangeCellphoneNumber").then((module) => module.ChangeCellphoneNumber),
  BindEmailPage: () => import("./BindEmailPage").then((module) => module.BindEmailPage),
};
pages.add(screens);

declare module "#app/navigation/PageInputs" {
  interface PageInputs extends InputsOf<typeof screens> {}
}
