import { appDeviceSn, typeCodeOf } from "#app/base/appDeviceSn";

/** How a gateway or indoor station is connected to the network. */
interface GatewayKind {
  /** It is online as soon as it has power and a network cable. */
  isReady?: boolean;
  /** It needs its network settings first, as this type of gateway. */
  gatewayType?: "diraruGateway" | "multifunctionalGateway";
  /** Its lights show whether it has them already. */
  hasLights?: boolean;
}

const READY: GatewayKind = { isReady: true };

const KINDS: [codes: ReadonlySet<string>, kind: GatewayKind][] = [
  [appDeviceSn.inDoorTypeCodeArray, READY],
  [appDeviceSn.inDoorDNAKETypeCodeArray, READY],
  [appDeviceSn.touchcontrolGatewayTypeCodeArray, READY],
  [appDeviceSn.gatewayFourInchTypeCodeArray, READY],
  [appDeviceSn.diraruGatewayTypeCodeArray, { gatewayType: "diraruGateway", hasLights: true }],
  [appDeviceSn.BlueToothSocketGatewayTypeCodeArray, { gatewayType: "diraruGateway" }],
  [appDeviceSn.multifunctionalGatewayTypeCodeArray, { gatewayType: "multifunctionalGateway" }],
];

/** Returns an empty object for unknown gateways: the user then gets full instructions. */
export const gatewayKindOf = (sn: string): GatewayKind => KINDS.find(([codes]) => codes.has(typeCodeOf(sn)))?.[1] ?? {};

/** Returns whether the gateway is connected to three phases, because these look different. */
export const isThreePhaseGateway = (sn: string): boolean => sn.slice(3, 7) === "3101";
