import { pages } from "#app/navigation/screenRegistries";

const screens = {
  ChoiceDeviceView: () => import("./ChoiceDeviceView").then((module) => module.ChoiceDeviceView),
};
pages.add(screens);

declare module "#app/navigation/PageInputs" {
  interface PageInputs extends InputsOf<typeof screens> {}
}
