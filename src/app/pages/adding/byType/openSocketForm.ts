import type { Navigator } from "#app/navigation/stack";

export interface SocketFormParams {
  imgUrl: string;
  /** By which the gateway found it. */
  deviceAid: string;
  currentGatewayDk: string;
  deviceType: string;
}

/** A Bluetooth socket that a gateway has found. */
export const openSocketForm = (navigator: Navigator, params: SocketFormParams): void =>
  navigator.push({ name: "AddBlueToothSocketPage", component: "AddBlueToothSocketPage", params });
