import { appDeviceSn, typeCodeOf } from "#app/base/appDeviceSn";

/** How what is bound to a house gets there. */
interface GatewayKind {
  /** It is online as soon as it has power and a cable. */
  isReady?: boolean;
  /** It has to be told its network first, as this type of gateway. */
  gatewayType?: "diraruGateway" | "multifunctionalGateway";
  /** Its lights tell whether that is done already. */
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

/** Of all others nothing is known: their user is guided. */
export const gatewayKindOf = (sn: string): GatewayKind => KINDS.find(([codes]) => codes.has(typeCodeOf(sn)))?.[1] ?? {};

/** It hangs on three phases and looks different from others. */
export const isThreePhaseGateway = (sn: string): boolean => sn.slice(3, 7) === "3101";
