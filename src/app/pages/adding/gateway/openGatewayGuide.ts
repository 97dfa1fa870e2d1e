import type { Navigator } from "#app/navigation/stack";
import type { BindGatewayBody } from "./useBindGateway";

/** Opens the guide to bring a gateway online manually, after which it is bound. */
export const openGatewayGuide = (navigator: Navigator, bodyDt: BindGatewayBody): void =>
  navigator.push({ name: "AddGateway", component: "AddGateway", params: { bodyDt } });
