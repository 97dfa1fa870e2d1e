import { appDeviceSn, typeCodeOf } from "#app/base/appDeviceSn";

/** How a gateway or indoor station is connected to the network. */
interface GatewayKind {
  /** The device is online as soon as it has power and a network cable. */
  needsNoSetup?: boolean;
  /** Set if the gateway must be connected to the network first. The pages for that treat it as this type. */
  gatewayType?: "diraruGateway" | "multifunctionalGateway";
  /** Whether the gateway has lights that show if it is connected already. */
  hasLights?: boolean;
}

const READY: GatewayKind = { needsNoSetup: true };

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
