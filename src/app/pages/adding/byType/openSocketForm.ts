import { opener } from "#app/navigation/opener";

export interface SocketFormParams {
  imgUrl: string;
  /** By which the gateway found it. */
  deviceAid: string;
  currentGatewayDk: string;
  deviceType: string;
}

/** A Bluetooth socket that a gateway has found. */
export const openSocketForm = opener("AddBlueToothSocketPage");
