import { controlViews, pages } from "#app/navigation/registers";

const template = () => import("./OwnTemplate").then((module) => module.OwnTemplate);
const editor = () => import("./OwnEditor").then((module) => module.OwnEditor);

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
