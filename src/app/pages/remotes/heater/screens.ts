import { controlViews, pages } from "#app/navigation/registers";

controlViews.add({
  InfraredHeaterEditPage: () => import("./InfraredHeaterEditPage").then((module) => module.InfraredHeaterEditPage),
});
pages.add({
  SocketWaterEditPage: () => import("./SocketWaterEditPage").then((module) => module.SocketWaterEditPage),
});
