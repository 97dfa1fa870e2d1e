import { pages } from "#app/navigation/registers";

pages.add({
  DeviceLinkagePage: () => import("./DeviceLinkagePage").then((module) => module.DeviceLinkagePage),
  DeviceLinkNewAddEditPage: () =>
    import("./DeviceLinkNewAddEditPage").then((module) => module.DeviceLinkNewAddEditPage),
});
