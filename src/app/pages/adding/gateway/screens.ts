import { pages, settingsViews } from "#app/navigation/registers";

pages.add({
  AddGatewayandIndoor: () => import("./AddGatewayandIndoor").then((module) => module.AddGatewayandIndoor),
  AddDiraruGatewayPage: () => import("./AddDiraruGatewayPage").then((module) => module.AddDiraruGatewayPage),
  AddGateway: () => import("./AddGatewayPage").then((module) => module.AddGatewayPage),
});
settingsViews.add({
  DiraruGatewayEdit: () => import("./GatewayNetworkRow").then((module) => module.DiraruGatewayEdit),
  MultifunctionalGatewayEdit: () => import("./GatewayNetworkRow").then((module) => module.MultifunctionalGatewayEdit),
});
