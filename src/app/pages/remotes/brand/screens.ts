import { pages } from "#app/navigation/screenRegistries";

const screens = {
  AddNewVirtualInfraredPage: () =>
    import("./AddNewVirtualInfraredPage").then((module) => module.AddNewVirtualInfraredPage),
  AddSocketRemotePage: () => import("./AddSocketRemotePage").then((module) => module.AddSocketRemotePage),
  SocketChooseBrandPage: () => import("./SocketChooseBrandPage").then((module) => module.SocketChooseBrandPage),
};
pages.add(screens);

declare module "#app/navigation/PageInputs" {
  interface PageInputs extends InputsOf<typeof screens> {}
}
