import type { Navigator } from "#app/navigation/stack";
import type { BindGatewayBody } from "./useBindGateway";

/** How a gateway is brought online by hand; then it is bound. */
export const openGatewayGuide = (navigator: Navigator, bodyDt: BindGatewayBody): void =>
  navigator.push({ name: "AddGateway", component: "AddGateway", params: { bodyDt } });
