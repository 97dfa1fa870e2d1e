import { pages } from "#app/navigation/screenRegistries";

const screens = {
  LocalControlGatewayList: () => import("./LocalControlGatewayList").then((module) => module.LocalControlGatewayList),
};
pages.add(screens);

declare module "#app/navigation/PageInputs" {
  interface PageInputs extends InputsOf<typeof screens> {}
}
