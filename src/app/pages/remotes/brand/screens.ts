import { pages } from "#app/navigation/registers";

pages.add({
  AddNewVirtualInfraredPage: () =>
    import("./AddNewVirtualInfraredPage").then((module) => module.AddNewVirtualInfraredPage),
  AddSocketRemotePage: () => import("./AddSocketRemotePage").then((module) => module.AddSocketRemotePage),
  SocketChooseBrandPage: () => import("./SocketChooseBrandPage").then((module) => module.SocketChooseBrandPage),
});
