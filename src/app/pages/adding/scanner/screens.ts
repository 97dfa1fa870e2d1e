import { pages } from "#app/navigation/screenRegistries";

const screens = {
  ScanandInputPage: () => import("./ScanandInputPage").then((module) => module.ScanandInputPage),
  Scan: () => import("./Scan").then((module) => module.Scan),
  ManualInput: () => import("./ManualInput").then((module) => module.ManualInput),
};
pages.add(screens);

declare module "#app/navigation/PageInputs" {
  interface PageInputs extends InputsOf<typeof screens> {}
}
