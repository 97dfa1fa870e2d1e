import { opener } from "#app/navigation/opener";

export interface SocketFormInputs {
  imgUrl: string;
  /** Id by which the gateway found the socket. */
  deviceAid: string;
  currentGatewayDk: string;
  deviceType: string;
}

/** Opens the form for a Bluetooth socket that a gateway has found. */
export const openSocketForm = opener("AddBlueToothSocketPage");
