import { pages } from "#app/navigation/registers";

pages.add({
  LocalControlGatewayList: () => import("./LocalControlGatewayList").then((module) => module.LocalControlGatewayList),
});
