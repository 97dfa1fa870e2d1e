import { pages } from "#app/navigation/screenRegistries";

const screens = {
  DeviceLinkagePage: () => import("./DeviceLinkagePage").then((module) => module.DeviceLinkagePage),
  DeviceLinkNewAddEditPage: () =>
    import("./DeviceLinkNewAddEditPage").then((module) => module.DeviceLinkNewAddEditPage),
};
pages.add(screens);

declare module "#app/navigation/PageInputs" {
  interface PageInputs extends InputsOf<typeof screens> {}
}
