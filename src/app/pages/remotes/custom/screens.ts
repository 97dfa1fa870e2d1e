import { controlViews, pages } from "#app/navigation/screenRegistries";

const template = () => import("./CustomTemplate").then((module) => module.CustomTemplate);
const editor = () => import("./CustomRemoteEditor").then((module) => module.CustomRemoteEditor);

controlViews.add({
  InfraredCustomDevice2: () => import("./InfraredCustomDevice2").then((module) => module.InfraredCustomDevice2),
});
const screens = {
  CustomSelectPage: () => import("./CustomSelectPage").then((module) => module.CustomSelectPage),
  CustomAirPage: template,
  CustomHeaterPage: template,
  CustomInfraredFan: template,
  CustomInfraredTV: template,
  CustomInfraredTVBox: template,
  NewBtnLearnPage: () => import("./NewBtnLearnPage").then((module) => module.NewBtnLearnPage),
  EditBtnAirPage: editor,
  EditBtnTVPage: editor,
};
pages.add(screens);

declare module "#app/navigation/PageInputs" {
  interface PageInputs extends InputsOf<typeof screens> {}
}
