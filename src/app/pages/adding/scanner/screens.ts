import { pages } from "#app/navigation/registers";

pages.add({
  ScanandInputPage: () => import("./ScanandInputPage").then((module) => module.ScanandInputPage),
  Scan: () => import("./Scan").then((module) => module.Scan),
  ManualInput: () => import("./ManualInput").then((module) => module.ManualInput),
});
