import type { AttachInfo } from "#app/base/attachInfo";
import type { Fields } from "#app/base/records";
import { sirenAction } from "../actions";
import { zoneAlarm } from "../defence";
import { type DeviceKindDescription, describe, type ReportedState } from "../describe";
import { BUTTONS_PER_PAGE } from "../panels/fourInch";
import { describeFourInchDevice } from "./panels";

const gateway = <State extends Fields = Record<never, never>>(own?: DeviceKindDescription<State>): AttachInfo<State> =>
  describe({ group: "gateway", boundAs: "gateway", picture: "d_online_router", isSupportReplace: true, ...own });

export const gatewayObj = gateway();
export const diraruGatewayObj = gateway({ configComponent: "DiraruGatewayEdit" });
export const gatewayFourInchObj = describeFourInchDevice("GatewayFourInchPage", 2, {
  group: "gateway",
  boundAs: "gateway",
  fourInch: {
    purposes: ["scene", "device", "electricityMeter", "message", "metering", "report"],
    limitOf: () => BUTTONS_PER_PAGE,
    takesMessages: false,
    showsLoadError: false,
  },
});

/** A gateway with a built-in siren. */
export const multifunctionalGatewayObj = gateway<ReportedState<"alarm">>({
  configComponent: "MultifunctionalGatewayEdit",
  iconOverride: (state) => (state.alarm ? "alarm" : undefined),
  scene: sirenAction("alarm"),
  defence: zoneAlarm({ alarm: true }),
});

export const gatewayKinds = {
  gateway: gatewayObj,
  gatewayFourInch: gatewayFourInchObj,
  multifunctionalGateway: multifunctionalGatewayObj,
  diraruGateway: diraruGatewayObj,
  blueToothGateway: diraruGatewayObj,
};
