import { pages } from "../../navigation/registers";

pages.add({
  LocalControlGatewayList: () => import("./LocalControlGatewayList").then((module) => module.LocalControlGatewayList),
});
