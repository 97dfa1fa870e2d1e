import { pages, settingsViews } from "#app/navigation/screenRegistries";

const screens = {
  AddGatewayandIndoor: () => import("./AddGatewayandIndoor").then((module) => module.AddGatewayandIndoor),
  AddDiraruGatewayPage: () => import("./AddDiraruGatewayPage").then((module) => module.AddDiraruGatewayPage),
  AddGateway: () => import("./AddGatewayPage").then((module) => module.AddGatewayPage),
};
pages.add(screens);
settingsViews.add({
  DiraruGatewayEdit: () => import("./GatewayNetworkRow").then((module) => module.DiraruGatewayEdit),
  MultifunctionalGatewayEdit: () => import("./GatewayNetworkRow").then((module) => module.MultifunctionalGatewayEdit),
});

declare module "#app/navigation/PageInputs" {
  interface PageInputs extends InputsOf<typeof screens> {}
}
