import { controlViews, pages } from "#app/navigation/screenRegistries";

controlViews.add({
  InfraredAirEditPage: () => import("./InfraredAirEditPage").then((module) => module.InfraredAirView),
});
const screens = {
  SocketAirMatchPage: () => import("./SocketAirMatchPage").then((module) => module.SocketAirMatchPage),
  SocketAirEditPage: () => import("./SocketAirEditPage").then((module) => module.SocketAirEditPage),
  CustomEditPage: () => import("./SocketAirEditPage").then((module) => module.CustomEditPage),
  InfraredAirEditPage: () => import("./InfraredAirEditPage").then((module) => module.InfraredAirEditPage),
};
pages.add(screens);

declare module "#app/navigation/PageInputs" {
  interface PageInputs extends InputsOf<typeof screens> {}
}
