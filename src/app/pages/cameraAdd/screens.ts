import { pages } from "../../navigation/registers";

pages.add({
  AddEzvizCamera: () => import("./AddEzvizCamera").then((module) => module.AddEzvizCamera),
  EzvizConfigNetPage: () => import("./EzvizConfigNetPage").then((module) => module.EzvizConfigNetPage),
});
