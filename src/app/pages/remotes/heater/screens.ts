import { controlViews, pages } from "#app/navigation/screenRegistries";

controlViews.add({
  InfraredHeaterEditPage: () => import("./InfraredHeaterEditPage").then((module) => module.InfraredHeaterEditPage),
});
const screens = {
  SocketWaterEditPage: () => import("./SocketWaterEditPage").then((module) => module.SocketWaterEditPage),
};
pages.add(screens);

declare module "#app/navigation/PageInputs" {
  interface PageInputs extends InputsOf<typeof screens> {}
}
